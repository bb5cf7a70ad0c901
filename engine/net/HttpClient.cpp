/*
 * Runs web requests side by side on one thread with curl's multi interface. send() puts a Transfer
 * into the waiting list and wakes the thread, which prepares it, adds it to the running ones and,
 * once curl is done, posts the reply to the inbox. Only the waiting list and the ending flag are
 * shared between threads, under guard. Callbacks run where the inbox runs what is posted to it,
 * not on the worker thread.
 */
#include "engine/net/HttpClient.h"

#include <curl/curl.h>

#include <algorithm>
#include <map>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/base/Log.h"
#include "engine/net/Address.h"
#include "engine/scene/Stage.h"

namespace {

// One request with all that curl needs while it runs. curl keeps pointers into it, to the post
// body, the header list and the object itself, so it can't be copied and stays behind a
// unique_ptr.
struct Transfer {
    Request request;
    OnReply onReply;
    std::string body;
    CURL* handle = curl_easy_init();
    curl_slist* headers = nullptr;

    Transfer(Request asked, OnReply call) : request(std::move(asked)), onReply(std::move(call)) {}
    Transfer(const Transfer&) = delete;
    ~Transfer() {
        // The handle goes first, as it still refers to the header list.
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }

    void prepare() {
        const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
        set(CURLOPT_URL, request.url.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_ACCEPT_ENCODING, "");  // packed in any way that is known here; it arrives unpacked
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 10L);
        set(CURLOPT_TIMEOUT_MS, std::max(1L, static_cast<long>(request.timeout * 1000)));
        set(CURLOPT_NOSIGNAL, 1L);
        // A name server that doesn't answer would otherwise hold up every other request, and the exit.
        set(CURLOPT_QUICK_EXIT, 1L);
        // A request over a kept connection that turns out to be dead is sent again. Who wants a connection
        // closed gets one of his own, and is heard once.
        const bool alone = std::ranges::count(request.headers, "Connection: close") > 0;
        set(CURLOPT_FRESH_CONNECT, alone ? 1L : 0L);
        if (request.post) {
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
            set(CURLOPT_POSTFIELDS, request.body.data());
        }
        for (const auto& header : request.headers) headers = curl_slist_append(headers, header.c_str());
        set(CURLOPT_HTTPHEADER, headers);
        set(CURLOPT_WRITEFUNCTION, &Transfer::take);
        set(CURLOPT_WRITEDATA, this);
    }

    // curl calls this for each piece of the unpacked body. Any result other than size makes it end
    // the transfer with an error. The body never grows beyond largest, so the subtraction can't
    // wrap around.
    static std::size_t take(char* data, std::size_t, std::size_t size, void* self) {
        auto* const to = static_cast<Transfer*>(self);
        if (size > to->request.largest - to->body.size()) return 0;  // ends the transfer
        to->body.append(data, size);
        return size;
    }
};

}  // namespace

struct HttpClient::Worker {
    std::shared_ptr<Inbox> inbox;
    CURLM* multi = curl_multi_init();
    std::mutex guard;  // of the next two
    std::vector<std::unique_ptr<Transfer>> waiting;
    bool ending = false;
    std::map<CURL*, std::unique_ptr<Transfer>> running;  // the thread's alone
    // Declared last: members are made in this order, and work() uses the others as soon as the
    // thread starts.
    std::thread thread;

    explicit Worker(std::shared_ptr<Inbox> to) : inbox(std::move(to)), thread([this] { work(); }) {}

    ~Worker() {
        {
            std::lock_guard lock(guard);
            ending = true;
        }
        // The thread may be asleep in its poll for up to a minute; this lets it see ending at
        // once.
        curl_multi_wakeup(multi);
        thread.join();
        // After the join this thread may touch running. Handles have to leave the multi handle
        // before they are cleaned up, and the multi handle goes last.
        for (const auto& [handle, transfer] : running) curl_multi_remove_handle(multi, handle);
        running.clear();
        curl_multi_cleanup(multi);
    }

    void work() {
        while (begin()) {
            int left = 0;
            curl_multi_perform(multi, &left);
            while (const CURLMsg* message = curl_multi_info_read(multi, &left))
                if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
            // Returns early when a socket is ready, a timer of curl's is due, or somebody called
            // curl_multi_wakeup. A wakeup sent before the poll starts isn't lost: it makes the
            // next poll return at once.
            curl_multi_poll(multi, nullptr, 0, 60'000, nullptr);
        }
    }

    bool begin() {
        std::vector<std::unique_ptr<Transfer>> next;
        {
            std::lock_guard lock(guard);
            if (ending) return false;
            // Takes the whole list in one step, so that send() doesn't wait while transfers are
            // prepared.
            next.swap(waiting);
        }
        for (auto& transfer : next) {
            transfer->prepare();
            curl_multi_add_handle(multi, transfer->handle);
            running[transfer->handle] = std::move(transfer);
        }
        return true;
    }

    void finish(CURL* handle, CURLcode result) {
        // Takes the transfer out of the map but keeps it to the end of this method: handle, and
        // the text that from points to, belong to it.
        const auto transfer = std::move(running.extract(handle).mapped());
        curl_multi_remove_handle(multi, handle);
        long status = 0;
        const char* from = nullptr;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        curl_easy_getinfo(handle, CURLINFO_EFFECTIVE_URL, &from);
        // A reply cut off after its header may still have status 200; it is then passed on with ok
        // false and an empty body.
        const bool whole = result == CURLE_OK;
        if (!whole) {
            logs::warning(hostForLog(transfer->request.url), ": ", curl_easy_strerror(result));
            transfer->body.clear();  // nobody can use half a picture
        }
        answer(*transfer, {whole && status >= 200 && status < 300, static_cast<int>(status),
                           std::move(transfer->body), transfer->request.url, from ? from : ""});
    }

    void answer(Transfer& transfer, Reply reply) {
        // Moved, not copied: what the callback holds must be let go of on the main thread.
        inbox->post([call = std::move(transfer.onReply), reply = std::move(reply)] {
            if (call) call(reply);
        });
    }
};

HttpClient::HttpClient(std::shared_ptr<Inbox> inbox) {
    // A static, so that curl is set up once for the process, before the first worker starts,
    // however many clients are made.
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (ready != CURLE_OK) logs::error("no network: ", curl_easy_strerror(ready));
    worker_ = std::make_unique<Worker>(std::move(inbox));
}

HttpClient::~HttpClient() = default;

void HttpClient::send(Request request, OnReply onReply) {
    auto transfer = std::make_unique<Transfer>(std::move(request), std::move(onReply));
    {
        std::lock_guard lock(worker_->guard);
        worker_->waiting.push_back(std::move(transfer));
    }
    // Of curl's multi functions, this one may be called while another thread is using the handle.
    curl_multi_wakeup(worker_->multi);
}
