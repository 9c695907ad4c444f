#include "Said.h"

#include "foundation/text/strings.h"

#include <algorithm>

Said ReadSaid(std::string_view row) {
    const auto parts = Split(row, '|');
    Said said;
    for (std::size_t i = 0; i < said.size(); ++i)
        said[i] = i < parts.size() && !parts[i].empty() ? parts[i] : parts.front();
    return said;
}

static std::size_t ColumnOf(std::string_view language) {
    constexpr std::string_view columns[] = {"English", "German", "Portuguese", "Japanese",
                                            "Chinese"};
    static_assert(std::size(columns) == std::tuple_size_v<Said>);
    const auto* const found = std::ranges::find_if(
        columns, [&](std::string_view known) { return language.starts_with(known); });
    return found == std::end(columns) ? 0 : std::size_t(found - std::begin(columns));
}

std::size_t ColumnFor(Database& data, const std::string& device) {
    const auto told = data.Ask("SELECT language FROM descriptions WHERE id = ?", device);
    return told.empty() ? 0 : ColumnOf(told[0][0].Text());
}
