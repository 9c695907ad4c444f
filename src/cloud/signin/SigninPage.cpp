#include "SigninPage.h"

#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"

SigninPage::SigninPage(const std::string& file, const Translate& translate)
    : html_(FileSystem::ReadAllText(fileRoots.content + "/Pages/" + file).value_or("")) {
    const std::string source =
        FileSystem::ReadAllText(fileRoots.content + "/" + Texts::path + ".json").value_or("");
    const auto document = JsonText::Parse(source, JsonText::Content);
    if (!document) return;
    document->Top().Find("texts").Each([&](std::string_view name, JsonText::Entry text) {
        texts_[std::string(name)] = translate(text.Text());
    });
    for (const auto& [name, text] : texts_) Fill(name, text);
}

void SigninPage::Fill(std::string_view mark, std::string_view html) {
    const std::string place = "{" + std::string(mark) + "}";
    for (std::size_t at = 0; (at = html_.find(place, at)) != html_.npos; at += html.size())
        html_.replace(at, place.size(), html);
}
