#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

struct Picture;
struct Reply;
struct User;

// One thing that gold can be traded for.
struct GiftTransferData {
    std::string name;  // of a telephone card: its value, in digits
    std::string type;  // of a card: its company; of an item: the address of its picture
    std::int64_t cost = 0;
    std::int64_t minGold = 0;  // what an item asks of who wants it
    int minVip = 0;

    std::shared_ptr<const Picture> picture = {};
    bool awaitsPicture = false;
};

// What the player hears when he asks for an item: what he lacks, or whom to call.
std::string itemNotice(const GiftTransferData& item, const User& user, const std::string& hotline);

// The operator's two catalogues and the items' pictures. What has come is kept for as long as the program
// runs, also when no screen waits for it any more.
class Prizes {
public:
    enum Kind { Cards, Items };

    // The screen that shows them.
    struct Watcher {
        std::function<void()> asking = [] {};
        std::function<void(Kind kind, bool came)> answered = [](Kind, bool) {};
        std::function<void(int item)> pictureCame = [](int) {};
    };

    static Prizes& getInstance();
    explicit Prizes(std::string pagesHost) : host_(std::move(pagesHost)) {}

    void fetch(Watcher watcher);  // what is missing: the items, then the cards
    const std::vector<GiftTransferData>& list(Kind kind) const { return catalogues_[kind].prizes; }
    std::shared_ptr<const Picture> picture(int item);  // null until it has come; asks for it then

private:
    void ask(Kind kind);
    void take(Kind kind, const Reply& reply);

    struct Catalogue {
        const char* path;
        std::vector<GiftTransferData> prizes = {};
        bool known = false;
    };
    const std::string host_;
    Catalogue catalogues_[2]{{"/thecaozq.json"}, {"/doithuongzq.json"}};
    bool waiting_ = false;
    Watcher watcher_;
};
