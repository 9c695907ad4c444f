// A page that players open in their browser, in their language. Its file is in English, and the
// texts between the tags are translated. The program fills in everything in braces.
#pragma once
#include "LanguageCode.h"

#include <functional>
#include <string>

class BrowserPage {
public:
    struct Language {
        LanguageCode code;
        std::function<std::string(const std::string& english)> translate;
    };
    static Language GameLanguage();

    BrowserPage(std::string_view english, const Language& language);

    // Replaces each "{mark}" with HTML. "{language}" is already filled in.
    void Fill(std::string_view mark, std::string_view html);
    const std::string& Html() const { return html_; }

private:
    std::string html_;
};
