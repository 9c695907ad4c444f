// Reads lines and "key = value" pairs from the bytes of a file, such as a table of letters.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

class ByteReader {
public:
    explicit ByteReader(std::string bytes) : buffer_(std::move(bytes)) {}

    bool CanRead() const { return offset_ < buffer_.size(); }
    std::optional<std::string> ReadLine();  // skips empty ones; nullopt at the end
    static std::string ReadLine(std::string_view buffer, std::size_t start, std::size_t count) {
        return std::string(buffer.substr(start, count));
    }
    // If a key is repeated, the last line wins.
    std::map<std::string, std::string> ReadDictionary();

private:
    std::string buffer_;
    std::size_t offset_ = 0;
};
