// Reads templates as text, for tools that make something from their content.
#pragma once
#include "foundation/records/json_text.h"
#include "foundation/values/matrix.h"

#include <stdexcept>

// A single file, without the templates that it's based on.
class TemplateText {
public:
    explicit TemplateText(std::string file);
    JsonText::Entry Top() const { return document_->Top(); }

    template <class T> T Read(JsonText::Entry entry) const {
        T value{};
        std::vector<std::string> problems;
        if (entry) entry.Read(memberType<T>, &value, problems);
        if (!problems.empty()) throw std::runtime_error(file + ", " + problems.front());
        return value;
    }

    const std::string file;

private:
    std::unique_ptr<std::string> text_;
    std::unique_ptr<JsonText> document_;
};

// The file of a shape that a "Model" names, such as "furniture/table-oak".
inline std::string ShapeFile(const std::string& sources, const std::string& name) {
    return sources + "/shapes/" + name + ".txt";
}

// Follows a path of names. Empty if one of them doesn't exist.
JsonText::Entry FindEntry(JsonText::Entry entry, std::initializer_list<std::string_view> names);
std::string EntryText(JsonText::Entry entry);
Matrix TransformOfNode(JsonText::Entry node);  // relative to its parent

// Calls the function for this node and all nodes below it, with the place and the path of each.
template <class F> void EachNode(JsonText::Entry node, const Matrix& parent, const F& call,
                                 const std::string& path = {}) {
    const Matrix place = parent * TransformOfNode(node);
    call(node, place, path);
    for (const char* const below : {"children", "change"})
        if (const JsonText::Entry nodes = FindEntry(node, {below}))
            nodes.Each([&](const std::string& name, JsonText::Entry one) {
                EachNode(one, place, call, path.empty() ? name : path + "/" + name);
            });
}
