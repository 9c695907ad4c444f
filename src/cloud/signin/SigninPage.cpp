/*
 * Loads a page and the texts for it, translates each text and passes it to Fill under its key;
 * texts_ keeps the translations for ShowText.
 */
#include "SigninPage.h"

#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"

SigninPage::SigninPage(const std::string& file, const Language& language)
    : BrowserPage(FileSystem::ReadAllText(fileRoots.content + "/Pages/" + file).value_or(""),
                  language) {
    const std::string source =
        FileSystem::ReadAllText(fileRoots.content + "/" + Texts::path + ".json").value_or("");
    const auto document = JsonText::Parse(source, JsonText::Content);
    // If the JSON can't be parsed, texts_ stays empty, and ShowText then fills in an empty text
    // for every key.
    if (!document) return;
    document->Top().Find("texts").Each([&](std::string_view name, JsonText::Entry text) {
        texts_[std::string(name)] = language.translate(text.Text());
    });
    for (const auto& [name, text] : texts_) Fill(name, text);
}
