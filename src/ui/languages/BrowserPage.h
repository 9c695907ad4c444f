// A page that players open in their browser, in their language. Its file is written in English:
// each text between two tags is translated. What stands in braces is filled in by the program.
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
    static Language OfGame();

    BrowserPage(std::string_view english, const Language& language);

    // HTML in place of "{people}", wherever that stands. "{language}" is filled in already.
    void Fill(std::string_view mark, std::string_view html);
    const std::string& Html() const { return html_; }

private:
    std::string html_;
};
