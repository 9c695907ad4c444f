// The pages that players see in their browser while they sign in. The first one comes from the
// service, the last one from the game; both speak the game's language.
#pragma once
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <functional>
#include <map>
#include <string>

class SigninPage {
public:
    using Translate = std::function<std::string(const std::string& english)>;

    struct Texts {
        static constexpr const char* path = "Login/PageTexts";
        std::map<std::string, std::string> texts;
        void Members(MemberList& m) { m("texts", texts, Mark::SourceText); }
    };

    // Reads the page and what it says. Neither belongs to the game's frames.
    SigninPage(const std::string& file, const Translate& translate);

    // HTML in place of "{people}", wherever that stands.
    void Fill(std::string_view mark, std::string_view html);
    // One of the texts, in place of "{said}".
    void Say(const std::string& text) { Fill("said", text.empty() ? "" : texts_[text]); }
    const std::string& Html() const { return html_; }  // empty if it can't be read

private:
    std::string html_;
    std::map<std::string, std::string> texts_;
};
