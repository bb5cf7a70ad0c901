/*
 * Draws a framed box in which one web page at a time can be read. load() asks start_, empties the
 * view and gives the address to a WebPage, kept in page_ while it is under way; its paintings go
 * to the Sheet, and its end goes to finish_ or fail_. The Sheet cuts no corners with memory: it
 * holds a painting as strips and shows only those near the view. A tapped link comes back through
 * follow(), which loads, scrolls or merely asks start_.
 */
#include "engine/widgets/WebView.h"

#include <cmath>
#include <optional>
#include <utility>
#include <vector>

#include "engine/scene/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Label.h"
#include "engine/scene/Stage.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/WebPage.h"

namespace {

constexpr Color frame{150, 160, 175}, paper{240, 243, 247}, ink{20, 80, 170}, pressedLink{20, 80, 170, 50};
constexpr float frameWidth = 3, margin = 40, footer = 36;
constexpr auto font = "fonts/arial.ttf";

bool isWeb(const std::string& address) {
    return address.starts_with("http://") || address.starts_with("https://");
}

std::shared_ptr<Node> threeDots() {
    constexpr float radius = 9, gap = 36;
    auto dots = Node::create();
    for (int i = 0; i < 3; ++i) {
        const auto dot = Sprite::create(Pictures::disc(radius));
        dot->setColor(ink);
        dot->setOpacity(60);
        dot->setPosition(gap * static_cast<float>(i - 1), 0);
        // The delay stands outside the endless part, so it counts once: the dots begin at 0, 0.2
        // and 0.4 seconds and stay that far apart, like a wave.
        dot->run(sequence(delay(0.2 * i), call([&dot = *dot] {
                              dot.run(forever(sequence(fadeTo(0.4, 255), fadeTo(0.4, 60))));
                          })));
        dots->add(dot);
    }
    return dots;
}

}  // namespace

// The painted page, which scrolls.
class WebView::Sheet : public ScrollView {
public:
    void init(Size size, std::function<void(const PagePainter::Link&)> follow) {
        ScrollView::init(size);
        setBar(frame);
        follow_ = std::move(follow);
        onFrame([this](float) { bringNext(); });
    }

    // Without strips the next show() counts as a fresh page. With pressed_ empty, a release that
    // comes later leaves mark_ alone and follows nothing.
    void clear() {
        container()->removeAll();
        strips_.clear();
        former_.clear();
        setContentSize({});
        setOffset({});
        links_.clear();
        pressed_ = std::nullopt;
    }

    void show(const PagePainter::Painting& painting) {
        const bool fresh = strips_.empty();
        // How far down the reader is, taken before the new height changes the offsets. A fresh
        // page begins where the painting says.
        const float read = fresh ? static_cast<float>(painting.start) : offset().y - lowestOffset().y;
        float y = static_cast<float>(painting.height);
        // The page as it was stays behind the new one until that is there.
        dropFormer();
        former_ = std::exchange(strips_, {});
        for (const auto& strip : former_) {
            // Heights count from the bottom, so old strips move by the difference to keep their
            // distance from the top: from 1000 to 1400 high, one at 900 goes to 1300. The
            // container must still have its old size here.
            strip->setPosition(0, strip->position().y + y - container()->size().height);
            strip->setZ(-1);
        }
        links_ = painting.links;
        setContentSize({size().width, y});
        for (const PicturePtr& picture : painting.strips) {
            const auto strip = Sprite::create(picture);
            strip->setAnchor(0, 0);
            // Strips are stacked downwards: 250, 250 and 100 on a page 600 high stand at 350, 100
            // and 0.
            strip->setPosition(0, y -= picture->size.height);
            strip->setVisible(false);
            container()->add(strip);
            strips_.push_back(strip);
        }
        showPlace(read);
    }

    void showPlace(float fromTop) { keepWithin({0, lowestOffset().y + fromTop}); }

private:
    // It takes its time to bring a strip to the graphics card, so they come one a frame, those at the top of
    // the view first; what is far away makes room.
    void bringNext() {
        if (!shown()) return;
        const float view = size().height, top = view - offset().y;
        const std::shared_ptr<Sprite>* next = nullptr;
        // Only strips whose middle is nearer than this to the top of the view are brought, the
        // nearest first. They are dropped beyond twice that, so that a little scrolling back and
        // forth doesn't load them again and again: in a view of 400 the bounds are 600 and 1200.
        float way = 1.5f * view;
        for (const auto& strip : strips_) {
            const float distance = std::abs(strip->position().y + strip->size().height / 2 - top);
            if (strip->visible() && distance > 3 * view) {
                strip->setVisible(false);
                strip->picture()->texture->place = nullptr;
            } else if (!strip->visible() && distance < way) {
                next = &strip;
                way = distance;
            }
        }
        // The former page goes in the first frame that finds no near strip left to bring.
        next ? (*next)->setVisible(true) : dropFormer();
    }

    void dropFormer() {
        for (const auto& strip : std::exchange(former_, {})) strip->remove();
    }

    void touched(Vec2 inContainer) override {
        const float height = container()->size().height;
        for (const PagePainter::Link& link : links_) {
            // Link boxes are measured from the top of the page, touches from the bottom: on a page
            // 1000 high, a box from 100 to 120 below the top lies between 880 and 900.
            const Rect box{link.box.x, height - link.box.top(), link.box.width, link.box.height};
            if (!box.contains(inContainer)) continue;
            pressed_ = link;
            mark_ = ColorLayer::create(pressedLink, box.size());
            mark_->setPosition(box.x, box.y);
            container()->add(mark_, 1);
            return;
        }
    }

    void released(bool tapped) override {
        // Taken out before follow_ is called, as that may load another page and clear this sheet.
        const auto link = std::exchange(pressed_, std::nullopt);
        if (!link) return;
        mark_->remove();
        if (tapped) follow_(*link);
    }

    std::vector<std::shared_ptr<Sprite>> strips_, former_;
    std::vector<PagePainter::Link> links_;
    std::function<void(const PagePainter::Link&)> follow_;
    std::optional<PagePainter::Link> pressed_;
    std::shared_ptr<Node> mark_;
};

void WebView::init(Size size, Words words) {
    words_ = std::move(words);
    setSize(size);
    setAnchor(0.5f, 0.5f);
    onTouch({});  // what falls on it is not meant for what lies behind
    add(ColorLayer::create(frame, size));
    const Size inner{std::floor(size.width - 2 * frameWidth), size.height - 2 * frameWidth};
    const auto ground = ColorLayer::create(paper, inner);
    ground->setPosition(frameWidth, frameWidth);
    add(ground);

    sheet_ = make<Sheet>(Size{inner.width, inner.height - footer},
                         [this](const PagePainter::Link& link) { follow(link); });
    sheet_->setPosition(frameWidth, frameWidth + footer);
    add(sheet_);
    waiting_ = threeDots();
    waiting_->setPosition(size.middle());
    add(waiting_);
    notice_ = Label::create("", font, 26);
    notice_->setColor(ink);
    notice_->setAlign(Align::Center);
    notice_->setWrapWidth(size.width - 2 * margin);
    notice_->setPosition(size.middle());
    add(notice_);

    const auto caption = Label::create(words_.browser, font, 20);
    caption->setColor(ink);
    browser_ = Button::create(caption);
    browser_->setTouchMargin(20, 10);
    browser_->setPosition(size.width - margin - caption->size().width / 2, frameWidth + footer / 2);
    browser_->onClick([this] {
        if (Stage::current().browse(address_)) return;
        if (const auto call = fail_) call(address_);
    });
    add(browser_);
    // Last, because it needs the sheet, the dots, the notice and the button to be there.
    clear();
}

void WebView::clear() {
    page_ = nullptr;
    sheet_->clear();
    waiting_->setVisible(false);
    notice_->setText("");
    browser_->setVisible(!address_.empty());
}

void WebView::load(const std::string& address) {
    // A refusal leaves the present page and address as they are. The callback is copied first, so
    // it may replace start_ while it runs.
    if (const auto call = start_; call && !call(address)) return;
    address_ = address;
    // Comes after the new address_, which decides whether the button shows.
    clear();
    if (address.empty()) return;
    if (!Stage::current().pagePainter()) {
        notice_->setText(address);
        if (const auto call = finish_) call(address);
        return;
    }
    if (!isWeb(address)) return showFailure();
    waiting_->setVisible(true);
    page_ = WebPage::load(address, sheet_->size(),
                          {.painted =
                               [this](const PagePainter::Painting& painting) {
                                   waiting_->setVisible(false);
                                   sheet_->show(painting);
                               },
                           .ended =
                               [this](bool shown) {
                                   if (!shown) return showFailure();
                                   // Emptied before finish_ is told, so that loading() is already
                                   // false there and a page loaded from within isn't thrown away.
                                   page_ = nullptr;
                                   if (const auto call = finish_) call(address_);
                               }});
}

void WebView::showFailure() {
    // Before the notice, which it would wipe. address_ stays, so the button can still offer the
    // page to the browser.
    clear();
    notice_->setText(words_.failed);
    if (const auto call = fail_) call(address_);
}

void WebView::follow(const PagePainter::Link& link) {
    // load() asks start_ itself, so this way out comes before the question below, and no link is
    // asked about twice. A place of 0 or more is a spot on the present page; "sms:…" with place -1
    // ends with the question.
    if (isWeb(link.address) && link.place < 0) return load(link.address);
    const auto call = start_;
    if ((!call || call(link.address)) && link.place >= 0) sheet_->showPlace(static_cast<float>(link.place));
}
