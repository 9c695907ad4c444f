/*
 * Copies an English page piece by piece, each piece reaching up to the next tag, and translates
 * the text between the tags on the way. Tags and the spaces around texts stay as they are. The
 * translation comes in as a function, so the page itself doesn't depend on L.
 */
#include "BrowserPage.h"

#include "L.h"
#include "foundation/text/strings.h"

#include <algorithm>

BrowserPage::Language BrowserPage::GameLanguage() {
    return {L::CurrentLanguageCode(), [](const std::string& english) {
                std::string text = L::Get(english);
                std::erase(text, '\r');  // browsers find on their own where a line may end
                return text;
            }};
}

// The code that browsers use: "zh-hans".
static std::string CodeForBrowsers(LanguageCode code) {
    std::string name = ToLower(NameOf(code));
    std::ranges::replace(name, '_', '-');
    return name;
}

BrowserPage::BrowserPage(std::string_view english, const Language& language) {
    constexpr std::string_view beforeName = " · ";  // in titles, the game's name follows
    while (!english.empty()) {
        // Without another '>', this is the end of the page, and the rest is copied untranslated.
        // It's at least 1, so each round gets further.
        const std::size_t begins = std::min(english.find('>'), english.size() - 1) + 1;
        const std::size_t ends = std::min(english.find('<', begins), english.size());
        const std::string_view between = english.substr(begins, ends - begins);
        // In "<title>Help · Game", only "Help" is translated, and " · Game" is copied. Texts that
        // start with a brace are left for Fill.
        const std::string_view text = Trim(between.substr(0, between.find(beforeName)));
        const std::size_t at = begins + between.find(text);
        html_.append(english.substr(0, at))
            .append(text.empty() || text.starts_with('{') ? text
                                                          : language.translate(std::string(text)))
            .append(english.substr(at + text.size(), ends - at - text.size()));
        english.remove_prefix(ends);
    }
    Fill("language", CodeForBrowsers(language.code));
}

void BrowserPage::Fill(std::string_view mark, std::string_view html) {
    const std::string place = "{" + std::string(mark) + "}";
    // Goes on behind the inserted HTML, so a mark inside it isn't replaced and can't cause an
    // endless loop.
    for (std::size_t at = 0; (at = html_.find(place, at)) != html_.npos; at += html.size())
        html_.replace(at, place.size(), html);
}
