#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/scene/Label.h"
#include "engine/scene/ProgressTimer.h"
#include "util/ImageUrlLoaderUtil.h"

// Who is logged in, as the top bar shows him: picture, name and rank. A touch on the picture opens the
// profile.
class PlayerCard : public Node {
public:
    void init();

    void showName(const std::string& name) { name_->setText(name); }
    void showRank(int vipLevel);
    void loadAvatar(const std::string& address) { avatar_->load(address); }

private:
    std::shared_ptr<WebPicture> avatar_;
    std::shared_ptr<Sprite> frame_;
    std::shared_ptr<Label> name_, rank_;
    std::array<std::shared_ptr<Sprite>, 5> stars_;
    std::shared_ptr<ProgressTimer> progress_;
};
