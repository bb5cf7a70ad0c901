#pragma once

#include <deque>
#include <functional>
#include <list>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Label.h"
#include "engine/widgets/Button.h"
#include "util/OnTopObjectUtil.h"

// The modal dialog: a text and one to three buttons. There is one at a time: what is asked for while one is
// open, or from the button of one, is dropped. It opens with the next frame, but from the moment it is asked
// for nothing under it takes a press.
//     DialogUtil::showConfirmDialog(CFS("do_u_want_delete"), this, [this] { onDelete(); });
//
// A call belongs to its owner: once that node has gone, the button only closes the dialog. Those without one
// belong to something that lives as long as the program.
class DialogUtil : public OnTopObjectUtil {
public:
    using Call = std::function<void()>;
    struct Choice {
        std::string caption;
        Call pressed;  // none: the button only closes
    };

    static void showMessageDialog(const std::string& text, Call onOk = {});
    static void showMessageDialog(const std::string& text, Node* owner, Call onOk,
                                  const std::string& caption = {});
    static void showConfirmDialog(const std::string& text, Node* owner, Call onOk, Call onCancel = {});
    // Two choices, which may be refused with a cross, or three.
    static void showSelectionDialog(const std::string& text, std::vector<Choice> choices);
    static void showSelectionDialog(const std::string& text, Node* owner, std::vector<Choice> choices);
    // The connection is lost; its button is remembered as a wish to come back.
    static void showReconnectDialog(const std::string& text, Call onReconnect);
    // What has become of the player's gold, or of his account: if he missed it he would try again. Takes the
    // place of another dialog, unless that is the only way on, and comes back until he has read it.
    static void showOutcome(const std::string& text);
    // A message that must be seen: takes the place of whatever dialog is open or asked for.
    static void forceMessageDialog(const std::string& text, Call onOk);
    // An event's picture; opens when the picture has come.
    static void showImageDialog(const std::string& url, Choice choice, Call onClose = {});

    static constexpr int shownTag = 342034231;  // a panel of another kind that takes it keeps dialogs away
    static constexpr int shownZ = 100000;
    static bool isShown();
    static void remove();
    static void removeOf(const Node& owner);  // what it asks means nothing any more

    const std::string& text() const { return text_; }
    const std::vector<Choice>& choices() const { return choices_; }
    void press(std::size_t choice);

    // Those he has still to read, the oldest first. Each account reads its own.
    class Outcomes {
    public:
        static Outcomes& getInstance();
        void add(const std::string& text);
        void accountChanged(int userId);
        bool isNext(const std::string& text) const;

    private:
        void show();

        int reader_ = 0;
        std::map<int, std::deque<std::string>> unread_;
        Timer next_;
    };

    // The texts shown last, laid out already.
    class Texts {
    public:
        static Texts& getInstance();
        std::shared_ptr<Label> label(const std::string& text);

    private:
        std::list<std::shared_ptr<Label>> last_;
    };

private:
    static std::shared_ptr<DialogUtil> ask(const std::string& text, std::vector<Choice> choices,
                                           const std::string& pictureUrl = {});
    static std::shared_ptr<DialogUtil> select(const std::string& text, std::vector<Choice> choices);
    void build();
    void buildAround(const PicturePtr& picture);
    std::shared_ptr<Button> addButton(Node& box, std::size_t choice);
    void addCross(Node& box);
    void open(const std::shared_ptr<Node>& box, float top);
    void refuse();
    void takeWayOut();

    std::weak_ptr<Node> owner_;
    std::string text_;
    std::string pictureUrl_;
    std::vector<Choice> choices_;
    Call refused_;
    bool hasCross_ = false;
    enum class Kind { Question, Outcome, Reconnect, Forced } kind_ = Kind::Question;
};
