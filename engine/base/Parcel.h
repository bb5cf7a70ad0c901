#pragma once

#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>

// Numbers and texts one after another: what two programs of this machine hand each other.
class Parcel {
public:
    Parcel& add(std::int32_t number) {
        bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
        return *this;
    }
    Parcel& add(std::string_view text) {
        add(static_cast<std::int32_t>(text.size()));
        bytes += text;
        return *this;
    }

    std::string bytes;
};

// Nobody vouches for what is in it: what isn't there reads as 0 or nothing, and from then on it isn't whole.
class ParcelReader {
public:
    explicit ParcelReader(std::string_view bytes) : rest_(bytes) {}

    std::int32_t number() {
        std::int32_t number = 0;
        const std::string_view bytes = take(sizeof number);
        if (whole_) std::memcpy(&number, bytes.data(), sizeof number);
        return number;
    }
    std::string_view text() {
        const std::int32_t size = number();
        return take(size < 0 ? std::string_view::npos : static_cast<std::size_t>(size));
    }

    bool whole() const { return whole_; }
    std::string_view rest() const { return rest_; }

private:
    std::string_view take(std::size_t size) {
        whole_ = whole_ && size <= rest_.size();
        if (!whole_) return {};
        const std::string_view taken = rest_.substr(0, size);
        rest_.remove_prefix(size);
        return taken;
    }

    std::string_view rest_;
    bool whole_ = true;
};
