// Templates as they are written, for whoever makes something of what stands in them.
#pragma once
#include "foundation/records/json_text.h"
#include "foundation/values/matrix.h"

#include <stdexcept>

// One file, without those that it is made like.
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

// What a "Model" calls "furniture/table-oak".
inline std::string ShapeFile(const std::string& sources, const std::string& name) {
    return sources + "/shapes/" + name + ".txt";
}

// None as soon as one of the names isn't there.
JsonText::Entry FindEntry(JsonText::Entry entry, std::initializer_list<std::string_view> names);
std::string EntryText(JsonText::Entry entry);
Matrix PlaceOfNode(JsonText::Entry node);  // in its parent

// Calls with each node from this one down, where it stands, and its path.
template <class F> void EachNode(JsonText::Entry node, const Matrix& parent, const F& call,
                                 const std::string& path = {}) {
    const Matrix place = parent * PlaceOfNode(node);
    call(node, place, path);
    for (const char* const below : {"children", "change"})
        if (const JsonText::Entry nodes = FindEntry(node, {below}))
            nodes.Each([&](const std::string& name, JsonText::Entry one) {
                EachNode(one, place, call, path.empty() ? name : path + "/" + name);
            });
}
