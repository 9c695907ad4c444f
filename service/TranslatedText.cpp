#include "TranslatedText.h"

#include "foundation/text/strings.h"

#include <algorithm>

TranslatedText ReadTranslatedText(std::string_view row) {
    const auto parts = Split(row, '|');
    TranslatedText said;
    for (std::size_t i = 0; i < said.size(); ++i)
        said[i] = i < parts.size() && !parts[i].empty() ? parts[i] : parts.front();
    return said;
}

static std::size_t ColumnOfLanguage(std::string_view language) {
    constexpr std::string_view columns[] = {"English", "German", "Portuguese", "Japanese",
                                            "Chinese"};
    static_assert(std::size(columns) == std::tuple_size_v<TranslatedText>);
    const auto* const found = std::ranges::find_if(
        columns, [&](std::string_view known) { return language.starts_with(known); });
    return found == std::end(columns) ? 0 : std::size_t(found - std::begin(columns));
}

std::size_t FindLanguageColumn(Database& data, const std::string& device) {
    const auto told = data.Query("SELECT language FROM descriptions WHERE id = ?", device);
    return told.empty() ? 0 : ColumnOfLanguage(told[0][0].Text());
}
