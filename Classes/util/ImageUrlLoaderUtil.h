#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/net/Http.h"
#include "engine/scene/Sprite.h"

// A picture from the web, such as an avatar. Until it has come, and if it never does, the stand-in is shown;
// what comes fills the same box.
//     const auto avatar = WebPicture::create("img/default_avatar.png");
//     avatar->load(player.avatar);
class WebPicture : public Sprite {
public:
    static std::shared_ptr<WebPicture> create(const std::string& standIn) {
        return make<WebPicture>(standIn);
    }
    void init(const std::string& standIn);
    // Rows of a list are used again: the last address counts.
    void load(const std::string& url, std::function<void()> onShown = {});

private:
    void show(PicturePtr picture);

    PicturePtr standIn_;
    std::string url_;
};

// One picture after another, each asked for when the one before has come. It ends at the first that fails, or
// whose place has gone with its list.
struct WantedPicture {
    std::weak_ptr<WebPicture> place;
    std::string url;
};
void loadInTurn(std::vector<WantedPicture> pictures);

// Anything by its address. The call comes later, on the main thread, and not at all once the owner has gone.
// What fails is logged.
namespace ImageUrlLoaderUtil {
void createAsyncWithUrl(const std::string& url, Node* owner, std::function<void(PicturePtr)> onPicture);
void createTextUrl(const std::string& url, Node* owner, std::function<void(const std::string&)> onText);
void downLoadFile(const std::string& url, Node* owner, OnReply onReply);  // told of a refusal too

std::shared_ptr<Sprite> createWithUrl(const std::string& url);  // waits for it; null when there is none
}  // namespace ImageUrlLoaderUtil
