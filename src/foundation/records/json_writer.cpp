#include "json_writer.h"

#include "json_numbers.h"
#include "json_text.h"

#include <stdexcept>

// Removes the next UTF-8 character from a text and returns it; invalid bytes become U+FFFD.
static char32_t TakeLetter(std::string_view& text) {
    const auto first = static_cast<unsigned char>(text[0]);
    const int more = first < 0xc2 ? 0 : first < 0xe0 ? 1 : first < 0xf0 ? 2 : first < 0xf5 ? 3 : 0;
    text.remove_prefix(1);
    if (first < 0x80) return first;
    char32_t letter = first & (0x3f >> more);
    for (int i = 0; i < more; ++i) {
        if (text.empty() || (text[0] & 0xc0) != 0x80) return 0xfffd;
        letter = letter << 6 | (text[0] & 0x3f);
        text.remove_prefix(1);
    }
    return more ? letter : 0xfffd;
}

void JsonWriter::Put(std::int64_t whole) { JsonNumbers::Append(whole, out); }
void JsonWriter::Put(double number) { JsonNumbers::Append(number, out); }

void JsonWriter::Put(std::string_view text) {
    out += '"';
    while (!text.empty()) {
        const auto byte = static_cast<unsigned char>(text[0]);
        if (byte < 0x20 || byte >= 0x7f || byte == '"' || byte == '\\') {
            PutEscaped(TakeLetter(text));
        } else {
            out += text[0];
            text.remove_prefix(1);
        }
    }
    out += '"';
}

void JsonWriter::PutEscaped(char32_t letter) {
    constexpr std::string_view letters = "\"\\\b\f\n\r\t", names = "\"\\bfnrt";
    const auto known = letter < 0x80 ? letters.find(char(letter)) : letters.npos;
    if (known != letters.npos) {
        out += '\\';
        out += names[known];
    } else if (letter < 0x10000) {
        PutUnit(letter);
    } else {  // as two units of UTF-16
        PutUnit(0xd7c0 + (letter >> 10));
        PutUnit(0xdc00 | (letter & 0x3ff));
    }
}

void JsonWriter::PutUnit(char32_t unit) {
    out += "\\u";
    for (int shift = 12; shift >= 0; shift -= 4) out += "0123456789abcdef"[unit >> shift & 15];
}

void JsonWriter::Put(const Json& tree) {
    switch (tree.Is()) {
        case Json::Kind::Null: return Null();
        case Json::Kind::Boolean: return Put(tree.Boolean());
        case Json::Kind::Integer: return Put(tree.Integer());
        case Json::Kind::Number: return Put(tree.Number());
        case Json::Kind::Text: return Put(std::string_view(tree.Text()));
        case Json::Kind::List:
            Open('[');
            for (const Json& item : tree.Items()) {
                Item();
                Put(item);
            }
            return Close(']');
        case Json::Kind::Table:
            Open('{');
            for (const auto& [name, value] : tree.Members()) {
                Name(name);
                Put(value);
            }
            return Close('}');
    }
}

void JsonWriter::Open(char bracket) {
    if (level_ == JsonText::maxDepth) throw std::logic_error("Nested too deeply to be read again");
    out += bracket;
    first_ = true;
    ++level_;
}

void JsonWriter::Item() {
    if (!first_) out += ',';
    first_ = false;
    NewLine();
}

void JsonWriter::Name(std::string_view name) {
    Item();
    Put(name);
    out += indent_ < 0 ? ":" : ": ";
}

void JsonWriter::Close(char bracket) {
    --level_;
    if (!first_ || bracket == '}') NewLine();  // an empty list stays on its line
    out += bracket;
    first_ = false;
}

void JsonWriter::NewLine() {
    if (indent_ >= 0) out.append(1, '\n').append(std::size_t(indent_) * level_, ' ');
}
