#include "PlayerPages.h"

#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/text/format.h"
#include "foundation/text/links.h"
#include "ui/languages/LocalizationRuntime.h"

#include <algorithm>

BrowserPage::Language PageLanguage(const std::string& code) {
    struct Texts {
        LanguageFormatterPicker formatters;  // empty, because browsers wrap lines by themselves
        LocalizationRuntime runtime;
        explicit Texts(LanguageCode wanted)
            : runtime(
                  wanted,
                  [](std::string_view name) {
                      return FileSystem::ReadAllText(
                                 Format("{0}/Languages/{1}.json", fileRoots.content, name))
                          .value_or("");
                  },
                  formatters) {
            runtime.LoadBestFittingTranslations();
        }
    };
    std::string name = code;
    std::ranges::replace(name, '-', '_');
    const auto texts = std::make_shared<Texts>(LanguageCodeParser::ParseLanguageCodeString(name));
    return {texts->runtime.CurrentLanguageCode(),
            [texts](const std::string& english) { return texts->runtime.Get(english, ""); }};
}

ServiceAnswer PlayerPage(const ServiceRequest& asked, std::string_view file) {
    ServiceAnswer answer = ServeFile(fileRoots.content + "/Pages", file);
    if (answer.status == 200 && file.ends_with(".html"))
        answer.text = BrowserPage(answer.text, PageLanguage(asked.Field("language"))).Html();
    return answer;
}

ServiceAnswer RedirectTo(const ServiceRequest& asked, std::string_view path) {
    return {303,
            "",
            "text/plain",
            {{"location", Format("{0}?language={1}", path, UrlEncode(asked.Field("language")))}}};
}
