/*
 * Collects texts for translation from four kinds of content into one store. Code is searched as
 * plain text, pages and instantiators run with callbacks that note what they would translate, and
 * records are walked by the descriptions of their members. All these ways end in Add, which drops
 * texts without words and notes the path with the others. The store grows with each visit, so All
 * is complete only after the last one.
 */
#include "SourceTexts.h"

#include "engine/assets/instantiator.h"
#include "engine/canvas/text.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"
#include "ui/languages/BrowserPage.h"
#include "ui/views/widgets/LocalizedText.h"

#include <algorithm>
#include <functional>
#include <optional>

namespace {
// Reads code from a position: skips spaces, and joins the pieces of a literal.
class CodeReader {
public:
    CodeReader(std::string_view code, std::size_t start) : code_(code), at_(start) {}

    // Blanks are skipped even if the expected letter doesn't follow. Otherwise the position stays,
    // so the caller can try something else there.
    bool Skip(char expected) {
        SkipBlanks();
        if (at_ >= code_.size() || code_[at_] != expected) return false;
        ++at_;
        return true;
    }

    // Without a quote there is no value, while "" gives an empty text. Pieces such as "Save "
    // "game" become "Save game", even across lines, because Skip passes over the blanks between
    // them.
    std::optional<std::string> ReadLiteral() {
        std::optional<std::string> text;
        while (Skip('"')) {
            if (!text) text.emplace();
            for (; at_ < code_.size() && code_[at_] != '"'; ++at_) *text += ReadCharacter();
            ++at_;
        }
        return text;
    }

private:
    void SkipBlanks() {
        while (at_ < code_.size() && std::isspace(static_cast<unsigned char>(code_[at_]))) ++at_;
    }

    // Leaves the position on the last letter it has used, because the loop in ReadLiteral then
    // steps on by one.
    char ReadCharacter() {
        if (code_[at_] != '\\') return code_[at_];
        const char escaped = code_[++at_];
        return escaped == 'n' ? '\n' : escaped == 't' ? '\t' : escaped;
    }

    std::string_view code_;
    std::size_t at_;
};

// Texts without letters need no translation, unless they contain "%", because some languages put a
// space before it.
bool HasWords(std::string_view text) {
    // In UTF-8, bytes from 128 on belong to characters outside ASCII, so texts in other scripts
    // count. "100%" counts too, but "3/5" doesn't.
    return std::ranges::any_of(
        text, [](unsigned char c) { return c >= 128 || c == '%' || std::isalpha(c); });
}

// Walks a value and reports the marked texts in it. The mark of a list holds for its items, but
// each member of a record is judged by its own mark.
class MarkedTexts final : public MemberList {
public:
    // The context is empty for most texts.
    using Found = std::function<void(std::string text, std::string context)>;
    MarkedTexts(const std::string& path, Found found)
        : name_(path.substr(path.rfind('/') + 1)), found_(std::move(found)) {}

    void VisitMember(std::string_view, void* member, const MemberType& type,
                     const MemberNote& note) override {
        isOwn_ = note.marks & Mark::OwnByPlace;
        Walk(member, type, note.marks & Mark::SourceText);
    }

    // With Mark::OwnByPlace the context is made from the last part of the path and the index:
    // place 1 in "Story/Feast" gives "Feast_01".
    void Walk(void* value, const MemberType& type, bool isMarked) {
        // Subtitles.cpp must use the same context, or subtitles stay in English.
        if (type.kind == MemberType::Text && isMarked)
            found_(*static_cast<std::string*>(value),
                   isOwn_ ? Format("{0}_{1:D2}", name_, place_) : "");
        if (type.kind == MemberType::Record) type.members(value, *this);
        if (!type.forEach) return;
        struct Inside {
            MarkedTexts& texts;
            const MemberType& type;
            bool isMarked;
            int place = 0;
        } inside{*this, *type.elementType, isMarked};
        // The function captures nothing, so all it needs comes through the pointer to inside. Each
        // nested list has an Inside of its own and so counts from 0.
        type.forEach(
            value,
            [](void* self, std::string_view, void* item) {
                Inside& in = *static_cast<Inside*>(self);
                in.texts.place_ = in.place++;
                in.texts.Walk(item, in.type, in.isMarked);
            },
            &inside);
    }

private:
    const std::string name_;
    const Found found_;
    int place_ = 0;  // index in the innermost list
    bool isOwn_ = false;
};

// The texts that an instantiator translates when it copies its template.
std::vector<std::string> ValuesOf(const InstantiatorBase& instantiator) {
    // Static, because the callbacks below capture nothing and must still reach it. It keeps its
    // texts between calls, so it's cleared first, and the caller gets a copy.
    static std::vector<std::string> found;
    found.clear();
    const Node* const prefab = Templates::Current().FindOriginal(instantiator.GetPrefab().Path());
    if (!prefab) return {};
    PropertyList list(
        instantiator.Values(), [](std::string_view) { return nullptr; },
        [](std::string_view text) { return found.emplace_back(text); }, "");
    // Uses a copy, so that passing the values on doesn't change the original template.
    for (IHasProperties* const one : prefab->Copy()->FindAllBelow<IHasProperties>(Search::All))
        one->Properties(list);
    return found;
}
}  // namespace

void SourceTexts::Add(std::string text, std::string context, const std::string& path) {
    if (HasWords(text)) all_.AddSourceInfo({std::move(text), std::move(context), {}, {path}, {}});
}

void SourceTexts::VisitCode(const std::string& path, std::string_view code) {
    constexpr std::string_view call = "L::Get(";
    for (auto at = code.find(call); at != code.npos; at = code.find(call, at + 1)) {
        CodeReader reader(code, at + call.size());
        const bool isQuoted = at && code[at - 1] == '"';  // like the string above
        // If the first argument isn't a literal, the call adds nothing. If only the context isn't
        // one, it counts as empty.
        const auto text = isQuoted ? std::nullopt : reader.ReadLiteral();
        if (text) Add(*text, reader.Skip(',') ? reader.ReadLiteral().value_or("") : "", path);
    }
}

void SourceTexts::VisitPage(const std::string& path, std::string_view html) {
    // The page is built only to make it ask for its translations, and is then dropped. The
    // callback notes each text and returns it as it is.
    BrowserPage(html, {LanguageCode::EN, [&](const std::string& english) {
                           Add(english, "", path);
                           return english;
                       }});
}

void SourceTexts::VisitTemplate(const std::string& path, Node& original) {
    // A LocalizedText that is disabled, or for which no Text is found, adds nothing.
    for (LocalizedText* const one : original.FindAllBelow<LocalizedText>(Search::All))
        if (const Text* const text = one->Enabled() ? one->Owner().Find<Text>() : nullptr)
            Add(text->Get(), "", path);
    for (InstantiatorBase* const one : original.FindAllBelow<InstantiatorBase>(Search::All))
        for (const std::string& text : ValuesOf(*one)) Add(text, "", path);
    MarkedTexts marked(path, [&](std::string text, std::string context) {
        Add(std::move(text), std::move(context), path);
    });
    for (Component* const one : original.FindAllBelow<Component>(Search::All)) one->Members(marked);
}

void SourceTexts::VisitData(const std::string& path, const MemberType& type, void* record) {
    // The walk starts unmarked, because the marks come with the members inside the record.
    MarkedTexts(path, [&](std::string text, std::string context) {
        Add(std::move(text), std::move(context), path);
    }).Walk(record, type, false);
}
