/*
 * Turns packets into bytes and back. Both directions walk the tuple that a packet's fields()
 * returns, so changing that list changes writing and reading together. encode writes class id and
 * fields first and then puts the length before them; decode chooses the class by the id byte and
 * lets a Reader fill a new packet, which is handed out only if every field was whole. Param values
 * use the same encoding, nested inside Bytes.
 */
#include "network/wire/Packets.h"

#include <algorithm>
#include <concepts>
#include <limits>
#include <type_traits>

namespace {

constexpr std::size_t headerSize = 5;  // length and class id
constexpr std::size_t longestText = std::numeric_limits<std::uint16_t>::max();

// Numbers are big-endian throughout.
class Writer {
public:
    std::string out;

    void put(std::integral auto number) {
        // Highest byte first: a 32-bit 258 becomes 00 00 01 02. The type of the argument decides
        // how many bytes are written, so callers cast to the width on the wire.
        for (int byte = sizeof number; byte-- > 0;) out += static_cast<char>(number >> (8 * byte));
    }
    // Nothing we send comes near the limit; cut rather than let a length lie about what follows.
    void put(const std::string& text) {
        const std::size_t length = std::min(text.size(), longestText);
        put(static_cast<std::uint16_t>(length));
        out.append(text, 0, length);
    }
    void put(const Bytes& bytes) {
        put(static_cast<std::int32_t>(bytes.data.size()));
        out += bytes.data;
    }
    template <class Item>
    void put(const std::vector<Item>& list) {
        put(static_cast<std::int32_t>(list.size()));
        for (const Item& item : list) put(item);
    }
    template <class Record>
    requires requires(const Record& record) { Record::fields(record); }
    void put(const Record& record) {
        // The comma fold runs from left to right, which keeps the wire order. A record inside a
        // list comes back here through the overload above.
        std::apply([this](const auto&... field) { (put(field), ...); }, Record::fields(record));
    }
};

// Reads as long as bytes are left; from the first field that isn't whole on, everything fails.
class Reader {
public:
    // Only a view is kept: the bytes must outlive the Reader.
    explicit Reader(std::string_view bytes) : rest_(bytes) {}

    template <std::integral Number>
    bool get(Number& number) {
        std::string_view bytes;
        if (!take(sizeof number, bytes)) return false;
        // Built up unsigned, then converted, so negative numbers come back as they were sent.
        std::make_unsigned_t<Number> value = 0;
        for (const char byte : bytes)
            value = static_cast<decltype(value)>(value << 8 | static_cast<std::uint8_t>(byte));
        number = static_cast<Number>(value);
        return true;
    }
    bool get(std::string& text) {
        std::uint16_t length = 0;
        std::string_view bytes;
        if (!get(length) || !take(length, bytes)) return false;
        text = bytes;
        return true;
    }
    bool get(Bytes& content) {
        std::int32_t length = 0;
        std::string_view bytes;
        if (!get(length) || length < 0 || !take(static_cast<std::size_t>(length), bytes)) return false;
        content.data = bytes;
        return true;
    }
    // The count is only believed item by item: it may promise more than the frame holds.
    template <class Item>
    bool get(std::vector<Item>& list) {
        std::int32_t count = 0;
        if (!get(count) || count < 0) return false;
        for (; count > 0; --count)
            if (!get(list.emplace_back())) return false;
        return true;
    }
    template <class Record>
    requires requires(Record& record) { Record::fields(record); }
    bool get(Record& record) {
        return std::apply([this](auto&... field) { return (get(field) && ...); }, Record::fields(record));
    }

private:
    bool take(std::size_t size, std::string_view& bytes) {
        // Checked before anything is consumed, so a length beyond the end never reads past the
        // frame.
        if (size > rest_.size()) return false;
        bytes = rest_.substr(0, size);
        rest_.remove_prefix(size);
        return true;
    }

    std::string_view rest_;
};

// Reads the packet if its class has this id; true when it has.
template <class Kind>
bool decodeAs(std::uint8_t id, const wire::Frame& frame, std::optional<Packet>& packet) {
    if (Kind::classId != id) return false;
    Kind read;
    // When a field isn't whole, packet stays empty but the answer is still true: the id was found,
    // and no other class is tried.
    if (Reader(std::string_view(frame).substr(headerSize)).get(read)) packet = std::move(read);
    return true;
}

template <class... Kinds>
std::optional<Packet> decodeAny(const wire::Frame& frame, std::type_identity<std::variant<Kinds...>>) {
    std::optional<Packet> packet;
    // char may be signed; without the cast, id 144 could read as -112 and match no class. decode
    // has made sure that this byte exists.
    const auto id = static_cast<std::uint8_t>(frame[headerSize - 1]);
    (decodeAs<Kinds>(id, frame, packet) || ...);
    return packet;
}

}  // namespace

Param Param::integer(std::string key, std::int32_t value) {
    Writer bytes;
    bytes.put(value);
    return {std::move(key), Integer, std::move(bytes.out)};
}

Param Param::text(std::string key, std::string_view value) {
    Writer bytes;
    // The text keeps its own 16-bit length inside the value: "ab" takes 4 bytes, 00 02 and the two
    // letters.
    bytes.put(std::string(value));
    return {std::move(key), Text, std::move(bytes.out)};
}

int readIntParam(const std::vector<Param>& params, std::string_view key) {
    for (const Param& param : params) {
        std::int32_t value = 0;
        // An entry of the right name but another type, or with fewer than four bytes, is passed
        // over, and a later one may still count.
        if (param.key == key && param.type == Param::Integer && Reader(param.value.data).get(value))
            return value;
    }
    return -1;
}

namespace wire {

int classId(const Packet& packet) {
    return std::visit([](const auto& kind) -> int { return kind.classId; }, packet);
}

Frame encode(const Packet& packet) {
    Writer body;
    std::visit(
        [&body](const auto& kind) {
            body.put(kind.classId);
            body.put(kind);
        },
        packet);
    Writer frame;
    // The length includes itself: a ping has 1 byte of class id and 4 of id, so 9 is written, as
    // Framer expects.
    frame.put(static_cast<std::int32_t>(sizeof(std::int32_t) + body.out.size()));
    return frame.out + body.out;
}

std::optional<Packet> decode(const Frame& frame) {
    if (frame.size() < headerSize) return std::nullopt;
    return decodeAny(frame, std::type_identity<Packet>());
}

}  // namespace wire
