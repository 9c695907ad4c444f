// Reads lines and "key = value" pairs out of bytes, as tables of letters come in.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

class ByteReader {
public:
    explicit ByteReader(std::string bytes) : buffer_(std::move(bytes)) {}

    bool CanRead() const { return offset_ < buffer_.size(); }
    std::optional<std::string> ReadLine();  // without empty ones; none at the end
    static std::string ReadLine(std::string_view buffer, std::size_t start, std::size_t count) {
        return std::string(buffer.substr(start, count));
    }
    // A later line with the same key counts.
    std::map<std::string, std::string> ReadDictionary();

private:
    std::string buffer_;
    std::size_t offset_ = 0;
};
