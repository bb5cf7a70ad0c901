#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "gui/table/seat/ThowItemView.h"
#include "gui/table/seat/TurnRing.h"
#include "state/Player.h"
#include "util/ImageUrlLoaderUtil.h"
#include "util/NumberLabelUtil.h"
#include "util/Screens.h"

class TipUtil;

// What every seat does: name, gold, picture, marks, turn ring, status, chat bubble, emoticon, and the menu
// that a touch opens. A kind of seat builds the parts and says how its bubble looks. Its position is its
// middle.
//     const auto view = PlayerView::create(look);
//     view->setPlayer(player);
class SeatView : public SeatWidget {
public:
    struct Parts {
        std::shared_ptr<Node> body;    // takes the touch
        std::shared_ptr<Node> dimmed;  // grey while he is not ready, or watches
        std::shared_ptr<WebPicture> avatar;
        std::shared_ptr<Label> name;
        std::shared_ptr<NumberLabelUtil> gold;
        std::shared_ptr<Sprite> emoticon;
        std::shared_ptr<TurnRing> ring;
        std::shared_ptr<Node> hostMark, readyMark;  // a seat may do without these two, gold and ring
    };
    const Parts& parts() const { return parts_; }

    // Shows his name, gold, level and picture.
    void setPlayer(const PlayerPtr& player);
    PlayerPtr player() const { return player_.lock(); }

    virtual void setName(const std::string& name);  // name() keeps the whole of it
    void setTrungIp(bool shared);                   // a red name: another player has his network address
    void setMoney(std::int64_t amount) override;    // counts there; never below 0
    std::int64_t getMoney() const { return money_; }
    void loadAvatar(const std::string& address);

    // --- Marks.
    void setHost(bool isHost);
    bool getIsHost() const { return isHost_; }
    void setReady(bool ready);  // only the mark
    virtual void setDimmed(bool dimmed);
    void updateReadyStatus();  // both, as he is ready or not; a host is never dimmed and keeps his mark

    // --- His turn.
    virtual void startTurn(double seconds);
    virtual void stopTurn();

    // --- What he says, and what is said of him.
    void showChat(const std::string& text) override;
    void removeChat();
    void showEmo(const std::string& code);
    void showStatus(const std::string& text);  // with running dots; it dims him
    void hideStatus();

protected:
    struct Style {
        MenuLook menu = {};
        const char* statusFont = "fonts/orange_yellow_50.fnt";  // none: a status only dims him
        float statusAnchor = 0.5f;                              // how much of the line hangs below the middle
        const char* chatFont = "fonts/normal_40.fnt";
        float chatScale = 0.75f;
    };
    // The parts hang in the seat already. Hides those that have nothing to show yet.
    void init(Parts parts, const Style& style);

    // The bubble stands on the corner of a layer of the scene, which is to be placed and scaled. Unless a
    // seat knows better, it goes by the seat's size.
    virtual void placeBubble(Node& layer, TipUtil& bubble, float textWidth) const;

    static std::shared_ptr<Sprite> newEmoticon();
    bool hasVipFrame(int vipLevel) const;
    void left() override { removeChat(); }

    std::int64_t money_ = 0;

private:
    bool openMenu();

    Parts parts_;
    Style style_;
    std::weak_ptr<Player> player_;
    std::weak_ptr<Node> chat_, status_;
    bool isHost_ = false;
};
