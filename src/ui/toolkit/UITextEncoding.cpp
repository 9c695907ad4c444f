#include "UITextEncoding.h"

#include "UIMath.h"

namespace {
UITextEncoding::SymbolType TypeOf(char letter) {
    using enum UITextEncoding::SymbolType;
    return letter == '#' ? SetColor : letter == 'i' ? Italic : letter == '@' ? Sprite : Unknown;
}
}  // namespace

Colour UITextEncoding::ParseColor(std::string_view text, int offset) {
    std::uint32_t value = 0;
    for (const char digit : text.substr(std::size_t(offset), 6))
        value = value << 4 | std::uint32_t(UIMath::HexToDecimal(digit));
    return UIMath::IntToColor(value << 8 | 255);
}

std::string UITextEncoding::EncodeColor(const Colour& color) {
    return UIMath::DecimalToHex(UIMath::ColorToInt(color) >> 8);
}

int UITextEncoding::ParseSymbol(std::string_view text, int index, std::vector<Colour>* colors) {
    const std::string_view rest = text.substr(std::size_t(index));
    if (rest.starts_with("[-]")) {
        if (colors && colors->size() > 1) colors->pop_back();
        return 3;
    }
    if (rest.size() < 8 || rest[1] == '-' || rest[7] != ']') return 0;
    if (colors) {
        const float alpha = colors->empty() ? 1 : colors->back().a;
        colors->push_back(ParseColor(text, index + 1).WithAlpha(alpha));
    }
    return 8;
}

std::string UITextEncoding::StripSymbols(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size();) {
        const std::size_t symbol = text[i] == '[' ? std::size_t(ParseSymbol(text, int(i))) : 0;
        const bool newLine = text.substr(i).starts_with("\\n");
        if (!symbol) plain += newLine ? '\n' : text[i];
        i += symbol ? symbol : newLine ? 2 : 1;
    }
    return plain;
}

std::vector<UITextEncoding::Block> UITextEncoding::CreateSymbolList(std::string_view text) {
    std::vector<Block> blocks;
    std::size_t textStart = 0;
    for (std::size_t i = 0; i + 1 < text.size(); ++i) {
        const SymbolType type = text[i] == '[' ? TypeOf(text[i + 1]) : SymbolType::Unknown;
        if (type == SymbolType::Unknown) continue;
        blocks.push_back({SymbolType::Text, int(textStart), int(i - textStart)});
        const std::size_t start = i + 2, end = text.find(']', start);
        if (end == text.npos) return blocks;  // drops a symbol that isn't closed
        blocks.push_back({type, int(start), int(end - start)});
        textStart = end + 1;
        i = end;
    }
    if (textStart < text.size())
        blocks.push_back({SymbolType::Text, int(textStart), int(text.size() - textStart)});
    return blocks;
}
