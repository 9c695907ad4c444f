// The pages that players see in their browser while they sign in. The first one comes from the
// service, the last one from the game; both speak the game's language.
#pragma once
#include "foundation/records/marks.h"
#include "foundation/records/members.h"
#include "ui/languages/BrowserPage.h"

#include <map>

class SigninPage : public BrowserPage {
public:
    // What the pages say at times, in place of "{said}", and what no text between tags can hold.
    struct Texts {
        static constexpr const char* path = "Login/PageTexts";
        std::map<std::string, std::string> texts;
        void Members(MemberList& m) { m("texts", texts, Mark::SourceText); }
    };

    // Reads the page and what it says. Neither belongs to the game's frames.
    SigninPage(const std::string& file, const Language& language);

    // One of the texts.
    void Say(const std::string& text) { Fill("said", text.empty() ? "" : texts_[text]); }

private:
    std::map<std::string, std::string> texts_;
};
