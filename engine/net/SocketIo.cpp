/*
 * Speaks the Socket.IO protocol over a WebSocket. A detached thread looks the host up, then the
 * main thread starts the connection thread, which runs the libwebsockets loop until the line
 * closes or is destroyed. Outgoing frames wait in a queue under guard_ until the socket can be
 * written; incoming ones are put together, understood and posted to the inbox as calls. Posted
 * calls hold only a weak pointer, so they do nothing once the line is gone. Events can be sent
 * only after the server has confirmed the namespace.
 */
#include "engine/net/SocketIo.h"

#include <libwebsockets.h>
#include <netdb.h>
#include <rapidjson/document.h>
#include <rapidjson/writer.h>

#include <algorithm>
#include <atomic>
#include <cstring>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/Stage.h"

namespace {

using Document = rapidjson::Document;

Document parse(std::string_view text) {
    Document document;
    // The iterative parser keeps its state on the heap, so deeply nested text from the server
    // can't exhaust the call stack. Text that doesn't parse becomes null, which the callers' type
    // checks pass over.
    document.Parse<rapidjson::kParseIterativeFlag>(text.data(), text.size());
    if (document.HasParseError()) document.SetNull();
    return document;
}

int numberIn(const Document& document, const char* key, int otherwise) {
    if (!document.IsObject()) return otherwise;
    const auto found = document.FindMember(key);
    return found != document.MemberEnd() && found->value.IsInt() ? found->value.GetInt() : otherwise;
}

// Blocks until the system's resolver answers. Gives the first address found, as digits, or an
// empty string, which connect() reports as a failure.
std::string numericAddress(const std::string& host) {
    const addrinfo wanted{.ai_flags = AI_ADDRCONFIG, .ai_socktype = SOCK_STREAM};
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), nullptr, &wanted, &found) != 0) return "";
    char numeric[NI_MAXHOST] = "";
    getnameinfo(found->ai_addr, found->ai_addrlen, numeric, sizeof numeric, nullptr, 0, NI_NUMERICHOST);
    freeaddrinfo(found);
    return numeric;
}

}  // namespace

// The connection, served on a thread of its own.
class SocketIo::Line : public std::enable_shared_from_this<Line> {
public:
    // The address is taken by value because lws_parse_uri writes into it, and the parts it gives
    // point into it; so they are copied into strings here.
    Line(std::string address, Calls calls) : calls_(std::move(calls)) {
        const char *scheme = nullptr, *host = nullptr, *path = nullptr;
        if (lws_parse_uri(address.data(), &scheme, &host, &port_, &path) != 0) return;
        secure_ = std::string_view(scheme).ends_with('s');
        host_ = host;
        if (*path && *path != '/') namespace_ = '/' + std::string(path) + ',';
    }

    ~Line() {
        // Set before waking, so that the loop finds it when it comes back from lws_service. The
        // join is what makes the plain pointer held by the connection thread valid for as long as
        // that thread runs.
        ending_ = true;
        wake();
        if (thread_.joinable()) thread_.join();
    }

    // Looking a name up may take half a minute, and can't be broken off; so nobody waits for that thread.
    void begin() {
        // The thread gets copies of the host and the inbox and only a weak pointer to the line, so
        // it can outlast the line without keeping it alive.
        std::thread([host = host_, inbox = inbox_, line = weak_from_this()] {
            inbox->post([line, address = numericAddress(host)] {
                // If the line went while the name was being looked up, no connection thread is
                // started.
                const auto self = line.lock();
                if (self) self->thread_ = std::thread([self = self.get(), address] { self->serve(address); });
            });
        }).detach();
    }

    void emit(const std::string& name, const std::string& json) {
        // Events from before the confirmation are dropped, not kept for later.
        if (!connected_) return;
        rapidjson::StringBuffer buffer;
        rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
        writer.StartArray();
        writer.String(name.data(), static_cast<rapidjson::SizeType>(name.size()));
        // The text goes in as it is, so it has to be one valid JSON value already.
        writer.RawValue(json.data(), json.size(), rapidjson::kObjectType);
        writer.EndArray();
        // In the namespace "/chat,", the event "move" with {"x":1} becomes
        // 42/chat,["move",{"x":1}].
        const std::string frame = "42" + namespace_ + buffer.GetString();
        // The server would hang up.
        if (frame.size() > largest_) return logs::warning("too large for the event channel: ", name);
        {
            std::lock_guard lock(guard_);
            outgoing_.push_back(frame);
        }
        wake();
    }

private:
    void post(std::function<void(Line&)> call) {
        inbox_->post([line = weak_from_this(), call = std::move(call)] {
            // The lock keeps the line until the call returns, so a callback may destroy the
            // SocketIo it came from.
            if (const auto self = line.lock()) call(*self);
        });
    }

    void wake() {
        // Held during the call, so that the connection thread can't destroy the context between
        // the check and the use.
        std::lock_guard lock(guard_);
        if (context_) lws_cancel_service(context_);
    }

    // --- On its own thread.

    void serve(const std::string& address) {
        lws_set_log_level(LLL_ERR | LLL_WARN, [](int, const char* line) {
            logs::debug(std::string_view(line).substr(0, std::strcspn(line, "\n")));
        });
        // Static, because the context keeps using the table after this call. Every event of the
        // socket arrives through called().
        static const lws_protocols protocols[] = {{"", &Line::called, 0, 0}, {}};
        lws_context_creation_info options{};
        options.port = CONTEXT_PORT_NO_LISTEN;
        options.protocols = protocols;
        options.user = this;
        options.fd_limit_per_thread = 16;  // or it makes room for as many as the system allows
        if (secure_) options.options = LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT;
        lws_context* const context = lws_create_context(&options);
        if (!context) return close("no room for a connection");
        {
            // If the destructor came before this, its wake() found no context; the loop below
            // still sees ending_ before it first waits.
            std::lock_guard lock(guard_);
            context_ = context;
        }
        connect(context, address);
        while (!ending_ && !closed_) lws_service(context, 0);
        {
            // Cleared before the context is destroyed, so that wake() can't reach a dead one. The
            // lock is released first, since destroying the context may still bring callbacks.
            std::lock_guard lock(guard_);
            context_ = nullptr;
        }
        lws_context_destroy(context);
    }

    void connect(lws_context* context, const std::string& address) {
        const std::string host = host_ + ':' + std::to_string(port_);
        lws_client_connect_info to{};
        to.context = context;
        // The numeric address spares libwebsockets a lookup of its own, which would block this
        // thread.
        to.address = address.c_str();
        to.port = port_;
        to.ssl_connection = secure_ ? LCCSCF_USE_SSL : 0;
        to.host = host.c_str();  // the certificate has to be for this one
        to.path = "/socket.io/?EIO=4&transport=websocket";
        to.alpn = "http/1.1";
        if (address.empty() || !lws_client_connect_via_info(&to)) close("no way to " + host);
    }

    void close(const std::string& error) {
        // Only the first reason is reported. A refusal, for one, is followed by the closing of the
        // socket, which would otherwise report a second, empty error.
        if (std::exchange(closed_, true)) return;
        post([error](Line& line) {
            line.connected_ = false;
            line.calls_.closed(error);
        });
    }

    static int called(lws* socket, lws_callback_reasons reason, void*, void* data, std::size_t size) {
        auto* const line = static_cast<Line*>(lws_context_user(lws_get_context(socket)));
        // Some reasons come without data; the size is then taken as 0, whatever was passed. A
        // result of -1 makes libwebsockets close the connection.
        return line->take(socket, reason, {static_cast<const char*>(data), data ? size : 0}) ? 0 : -1;
    }

    // False: hang up.
    bool take(lws* socket, lws_callback_reasons reason, std::string_view data) {
        switch (reason) {
            case LWS_CALLBACK_CLIENT_ESTABLISHED:
                socket_ = socket;
                return true;
            case LWS_CALLBACK_CLIENT_CONNECTION_ERROR:
                close(data.empty() ? "no connection" : std::string(data));
                return true;
            case LWS_CALLBACK_CLIENT_CLOSED:
                close("");
                return true;
            case LWS_CALLBACK_CLIENT_RECEIVE:
                incoming_ += data;
                // Counts a message over all its fragments, so many small ones can't grow without
                // end either.
                if (incoming_.size() > 1'000'000) return false;
                // A message may come in several pieces. Only the last one has it understood, and
                // empties incoming_ for the next.
                return !lws_is_final_fragment(socket) || understand(std::exchange(incoming_, {}));
            case LWS_CALLBACK_EVENT_WAIT_CANCELLED:
                // This is where wake() arrives, now on the connection thread, which may ask for a
                // chance to write. Before the socket is established there is nothing to ask.
                if (socket_) lws_callback_on_writable(socket_);
                return true;
            case LWS_CALLBACK_CLIENT_WRITEABLE:
                return write();
            default:
                return true;
        }
    }

    bool write() {
        // libwebsockets writes the frame's header into the LWS_PRE bytes before the text, so they
        // have to be there.
        std::string frame(LWS_PRE, ' ');
        {
            std::lock_guard lock(guard_);
            if (outgoing_.empty()) return true;
            frame += outgoing_.front();
            outgoing_.pop_front();
        }
        // One frame is written for each callback, so another is asked for; the one that finds the
        // queue empty ends the chain.
        lws_callback_on_writable(socket_);
        const std::size_t size = frame.size() - LWS_PRE;
        auto* const text = reinterpret_cast<unsigned char*>(frame.data()) + LWS_PRE;
        return lws_write(socket_, text, size, LWS_WRITE_TEXT) >= 0;
    }

    // Called on the connection thread, so it can ask for the write directly, without wake(). The
    // lock is for the queue, which emit() fills from the main thread.
    void answer(const std::string& frame) {
        std::lock_guard lock(guard_);
        outgoing_.push_back(frame);
        lws_callback_on_writable(socket_);
    }

    // The first digit is the transport's packet type: 0 open, 1 close, 2 ping, 4 message. After a
    // 4 the second is Socket.IO's: 0 connected, 1 disconnected, 2 event, 4 refused. False hangs
    // up. An empty frame matches none of them and only renews the timeout.
    bool understand(const std::string& frame) {
        if (frame[0] == '0') {
            const Document terms = parse(std::string_view(frame).substr(1));
            // From milliseconds to seconds, with one to spare: 25000 and 20000 give 46.
            silence_ =
                (numberIn(terms, "pingInterval", 25'000) + numberIn(terms, "pingTimeout", 20'000)) / 1000 + 1;
            answer("40" + namespace_);
            // Posted, because emit() reads largest_ on the main thread.
            post([largest = numberIn(terms, "maxPayload", 1'000'000)](Line& line) {
                line.largest_ = largest;
            });
        } else if (frame[0] == '2') {
            answer("3");
        } else if (frame.starts_with("40")) {
            post([](Line& line) {
                line.connected_ = true;
                line.calls_.event("connect", "");
            });
        } else if (frame.starts_with("42")) {
            // Skips the type and the namespace. Without a bracket the message is empty, parses to
            // null and is dropped.
            const std::string message = frame.substr(std::min(frame.find('['), frame.size()));
            const Document event = parse(message);
            if (event.IsArray() && !event.Empty() && event[0].IsString())
                post([name = std::string(event[0].GetString()), message](Line& line) {
                    // The listener gets the whole array as text, with the name still its first
                    // element.
                    line.calls_.event(name, message);
                });
        } else if (frame.starts_with("44")) {
            close(frame.substr(2));
            return false;
        } else if (frame[0] == '1' || frame.starts_with("41")) {
            return false;
        }
        // The server says something now and then; when it no longer does, it has gone.
        lws_set_timeout(socket_, PENDING_TIMEOUT_USER_REASON_BASE, silence_);
        return true;
    }

    // Fetched while the line is made, so the other threads never have to ask for the current
    // Stage.
    const std::shared_ptr<Inbox> inbox_ = Stage::current().inbox();
    std::string host_, namespace_;
    int port_ = 0;
    bool secure_ = false;

    // The main thread's.
    const Calls calls_;
    bool connected_ = false;
    std::size_t largest_ = 0;

    // The connection thread's.
    lws* socket_ = nullptr;
    std::string incoming_;
    int silence_ = 0;
    bool closed_ = false;

    std::mutex guard_;  // of the next two
    lws_context* context_ = nullptr;
    std::deque<std::string> outgoing_;
    // Atomic, because the loop reads it without taking guard_.
    std::atomic<bool> ending_ = false;
    std::thread thread_;
};

SocketIo::SocketIo(std::string address, Calls calls)
    : line_(std::make_shared<Line>(std::move(address), std::move(calls))) {
    // Not done in Line's constructor, because weak_from_this() gives an empty pointer until a
    // shared_ptr owns the line.
    line_->begin();
}

// Letting go of the line waits for the connection thread, but not for a lookup under way.
SocketIo::~SocketIo() = default;

void SocketIo::emit(const std::string& name, const std::string& json) {
    line_->emit(name, json);
}
