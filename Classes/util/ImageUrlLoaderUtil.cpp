#include "util/ImageUrlLoaderUtil.h"

#include <chrono>
#include <optional>
#include <thread>
#include <utility>

#include "engine/base/Log.h"
#include "engine/net/Address.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Stage.h"

namespace {

bool came(const Reply& reply) {
    if (!reply.ok) logs::warning("answer ", reply.status, " from ", hostForLog(reply.url));
    return reply.ok;
}

PicturePtr pictureOf(const Reply& reply) {
    return came(reply) ? Pictures::decode(reply.body, reply.url) : nullptr;
}

// Each step captures the shared list and the next index, which keeps the list alive between
// replies. The weak place is locked only when its turn comes; if it has gone, nothing continues
// the chain.
void loadFrom(const std::shared_ptr<std::vector<WantedPicture>>& all, std::size_t next) {
    if (next == all->size()) return;
    const WantedPicture& wanted = (*all)[next];
    if (const auto place = wanted.place.lock())
        place->load(wanted.url, [all, next] { loadFrom(all, next + 1); });
}

}  // namespace

void WebPicture::init(const std::string& standIn) {
    Sprite::init(standIn);
    standIn_ = picture();
}

void WebPicture::load(const std::string& url, std::function<void()> onShown) {
    // exchange stores the new address and returns the old one, so asking for the same address
    // again neither flickers nor loads. It doesn't call onShown either.
    if (url == std::exchange(url_, url)) return;
    show(standIn_);
    if (url.empty()) return;
    ImageUrlLoaderUtil::createAsyncWithUrl(url, this, [this, url, onShown](PicturePtr picture) {
        // A row may have been given another address meanwhile: if A was asked for and then B, the
        // late answer to A finds B in url_ and is dropped.
        if (url != url_) return;
        show(std::move(picture));
        if (onShown) onShown();
    });
}

void WebPicture::show(PicturePtr picture) {
    // The size is read before the picture changes and put back afterwards, so the new picture's
    // own dimensions don't alter the layout.
    const Size box = size();
    setPicture(std::move(picture));
    setSize(box);
}

void loadInTurn(std::vector<WantedPicture> pictures) {
    loadFrom(std::make_shared<std::vector<WantedPicture>>(std::move(pictures)), 0);
}

void ImageUrlLoaderUtil::createAsyncWithUrl(const std::string& url, Node* owner,
                                            std::function<void(PicturePtr)> onPicture) {
    Http::get(url, whileAlive(owner, [onPicture = std::move(onPicture)](const Reply& reply) {
                  if (const auto picture = pictureOf(reply)) onPicture(picture);
              }));
}

void ImageUrlLoaderUtil::createTextUrl(const std::string& url, Node* owner,
                                       std::function<void(const std::string&)> onText) {
    Http::get(url, whileAlive(owner, [onText = std::move(onText)](const Reply& reply) {
                  if (came(reply)) onText(reply.body);
              }));
}

void ImageUrlLoaderUtil::downLoadFile(const std::string& url, Node* owner, OnReply onReply) {
    Http::get(url, whileAlive(owner, [onReply = std::move(onReply)](const Reply& reply) {
                  // came() stands first so that every failure is logged. A 404 is logged and still
                  // handed on; a failure with status 0 is logged only.
                  if (came(reply) || reply.status != 0) onReply(reply);
              }));
}

std::shared_ptr<Sprite> ImageUrlLoaderUtil::createWithUrl(const std::string& url) {
    // A client and an inbox of its own: the stage's delivers only between frames.
    const auto inbox = std::make_shared<Inbox>();
    HttpClient client(inbox);
    std::optional<Reply> answer;
    client.send({.url = url, .headers = {"User-Agent: libcurl-agent/1.0"}},
                [&answer](const Reply& reply) { answer = reply; });
    // Blocks the calling thread, looking every 5 ms. The callback writes into a local variable, so
    // the loop must not be left before the reply has been delivered.
    for (; !answer; inbox->deliver()) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    const auto picture = pictureOf(*answer);
    return picture ? Sprite::create(picture) : nullptr;
}
