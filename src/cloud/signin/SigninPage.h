// A page that players see in their browser while they sign in. The first one comes from the
// service, the last one from the game; both are in the game's language.
#pragma once
#include "foundation/records/marks.h"
#include "foundation/records/members.h"
#include "ui/languages/BrowserPage.h"

#include <map>

class SigninPage : public BrowserPage {
public:
    // Texts that ShowText can show, and texts for attributes, such as "{yourName}".
    struct Texts {
        static constexpr const char* path = "Login/PageTexts";
        std::map<std::string, std::string> texts;
        void Members(MemberList& m) { m("texts", texts, Mark::SourceText); }
    };

    // Reads the page and its texts directly from their files, so that the service can use them as
    // well.
    SigninPage(const std::string& file, const Language& language);

    // Shows one of the texts, by its key.
    void ShowText(const std::string& text) { Fill("said", text.empty() ? "" : texts_[text]); }

private:
    std::map<std::string, std::string> texts_;
};
