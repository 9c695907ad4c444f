/*
 * Loads one template and keeps its text and parsed form together, and gives helpers that look up
 * entries and turn a node's entries into a matrix.
 */
#include "template_text.h"

#include "foundation/files/file_system.h"
#include "foundation/text/errors.h"

TemplateText::TemplateText(std::string file) : file(std::move(file)) {
    // Held by pointer, so that the text, to which the document refers, keeps its address if this
    // object is moved.
    text_ = std::make_unique<std::string>(ValueOrThrow(FileSystem::ReadAllText(this->file)));
    auto parsed = JsonText::Parse(*text_, JsonText::Content);
    if (!parsed) throw std::runtime_error(this->file + ", " + parsed.error());
    document_ = std::make_unique<JsonText>(std::move(*parsed));
}

JsonText::Entry FindEntry(JsonText::Entry entry, std::initializer_list<std::string_view> names) {
    for (const std::string_view name : names) {
        if (!entry || entry.Is() != JsonText::Node::Table) return {};
        entry = entry.Find(name);
    }
    return entry;
}

std::string EntryText(JsonText::Entry entry) { return entry ? entry.Text() : std::string(); }

static Vector3 VectorOf(JsonText::Entry entry, Vector3 usual) {
    if (!entry) return usual;
    if (entry.Is() != JsonText::Node::List) {
        const auto number = float(entry.Number());
        // A single number means a turn around z or an even scale: "turn" 90 gives {0, 0, 90},
        // "scale" 2 gives {2, 2, 2}.
        return usual == Vector3() ? Vector3{0, 0, number} : usual * number;
    }
    std::vector<float> numbers;
    entry.Each(
        [&](const std::string&, JsonText::Entry one) { numbers.push_back(float(one.Number())); });
    // Short lists are filled up, so "scale" [2, 3] gives {2, 3, 1}. Longer ones are cut.
    numbers.resize(3, usual.z);
    return {numbers[0], numbers[1], numbers[2]};
}

Matrix TransformOfNode(JsonText::Entry node) {
    return Matrix::From(VectorOf(FindEntry(node, {"position"}), {}),
                        Quaternion::FromAngles(VectorOf(FindEntry(node, {"turn"}), {})),
                        VectorOf(FindEntry(node, {"scale"}), {1, 1, 1}));
}
