/*
 * Walks once through a buffer, handing out lines, and builds the dictionary from whatever lines
 * are left after the current offset.
 */
#include "ByteReader.h"

#include "foundation/text/strings.h"

#include <algorithm>

std::optional<std::string> ByteReader::ReadLine() {
    while (CanRead() && static_cast<unsigned char>(buffer_[offset_]) < ' ') ++offset_;
    if (!CanRead()) return {};
    const std::size_t start = offset_,
                      end = std::min(buffer_.find_first_of("\r\n", start), buffer_.size());
    // May land one past the end, which CanRead treats as finished. After "\r\n" the "\n" remains
    // and is skipped by the next call.
    offset_ = end + 1;
    return ReadLine(buffer_, start, end - start);
}

std::map<std::string, std::string> ByteReader::ReadDictionary() {
    std::map<std::string, std::string> all;
    while (const auto line = ReadLine()) {
        const std::string_view text = *line;
        // Ignores any "=" at the start of the line, and keys without a value.
        const auto start = std::min(text.find_first_not_of('='), text.size());
        // "==size = 12" gives "size" and "12"; later signs stay in the value.
        const auto sign = text.find('=', start);
        if (sign == text.npos) continue;
        const std::string_view value = text.substr(sign + 1);
        if (!value.empty())
            all[std::string(Trim(text.substr(start, sign - start)))] = std::string(Trim(value));
    }
    return all;
}
