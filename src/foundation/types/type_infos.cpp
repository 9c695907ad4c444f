/*
 * Writes JSON type information as lines of text and reads it back. The text starts with a list of
 * modules and a list of types, and a type's position in the latter is its id in all that follows.
 * On reading, SerializedTypeMap::Read has to consume these lists before JsonTypeInfos::Deserialize
 * takes the rest from the same reader. On writing, Serialize collects the ids while it builds the
 * body, then puts the lists in front.
 */
#include "type_infos.h"

#include "foundation/log/log.h"
#include "foundation/records/type_name.h"
#include "foundation/text/numbers.h"
#include "foundation/text/strings.h"
#include "types.h"

#include <algorithm>
#include <stdexcept>

namespace {
constexpr LogCategory typesLog{"JSON"};

// The types that this program knows, with their modules.
std::map<std::string, std::string> KnownTypes() {
    std::map<std::string, std::string> modules;
    for (const KindClass* type : AllKindClasses()) {
        modules.emplace(NameOf(*type->type), AssemblyOfFile(type->file));
        // The first entry for a name stays, so a base type shared by several classes gets the
        // module of the first one listed.
        modules.emplace(NameOf(*type->kind->base), AssemblyOfFile(type->file));
    }
    return modules;
}

int ToNumber(std::string_view text) {
    if (const auto number = ReadNumber<int>(text)) return *number;
    throw std::invalid_argument("Number expected, not \"" + std::string(text) + "\"");
}

bool ParseBool(std::string_view text) {
    const std::string word = ToLower(text);
    if (word != "true" && word != "false")
        throw std::invalid_argument("True or False expected, not \"" + std::string(text) + "\"");
    return word == "true";
}

std::vector<std::string_view> Fields(std::string_view line, std::size_t count) {
    std::vector<std::string_view> fields{line};
    // Splits the last piece again until it has no tab. Empty fields survive, as a class without an
    // id needs: "0\t\tTrue" gives "0", "" and "True". The pieces point into the caller's text.
    for (auto tab = line.find('\t'); tab != line.npos; tab = fields.back().find('\t')) {
        const std::string_view rest = fields.back().substr(tab + 1);
        fields.back() = fields.back().substr(0, tab);
        fields.push_back(rest);
    }
    if (fields.size() != count)
        throw std::invalid_argument("Damaged type information: " + std::string(line));
    return fields;
}

const char* BoolToText(bool truth) { return truth ? "True" : "False"; }
}  // namespace

std::optional<std::string_view> SectionReader::Next() {
    if (at_ >= text_.size()) return std::nullopt;
    const std::size_t end = std::min(text_.find_first_of("\r\n", at_), text_.size());
    const std::string_view line = std::string_view(text_).substr(at_, end - at_);
    // Steps over "\r\n" as one line end, or over a single character otherwise. At the end of the
    // text this puts at_ past the size, which the first check allows for.
    at_ = end + (text_.compare(end, 2, "\r\n") == 0 ? 2 : 1);
    if (line == "#") return std::nullopt;
    return line;
}

// ---------------------------------------------------------------- the table of types
SerializedTypeMap SerializedTypeMap::Read(SectionReader& reader) {
    const std::map<std::string, std::string> known = KnownTypes();
    std::vector<std::string> modules;
    while (const auto name = reader.Next()) {
        modules.emplace_back(*name);
        if (std::ranges::none_of(known, [&](const auto& type) { return type.second == *name; }))
            throw std::invalid_argument("There is no module " + modules.back());
    }
    SerializedTypeMap map;
    while (const auto line = reader.Next()) {
        const auto fields = Fields(*line, 2);
        const std::string name(fields[0]);
        const auto type = known.find(name);
        // A type that now belongs to another module counts as missing too. A module number outside
        // the list makes at() throw.
        const bool isThere =
            type != known.end() && type->second == modules.at(std::size_t(ToNumber(fields[1])));
        if (!isThere) Log::Warning(typesLog, "Unable to get type {0}", name);
        // A missing type keeps its place as an empty entry; without it, the ids of all later types
        // would shift.
        map.types_.push_back(isThere ? std::optional(name) : std::nullopt);
    }
    return map;
}

std::string SerializedTypeMap::Write() const {
    const std::map<std::string, std::string> known = KnownTypes();
    std::vector<std::string> modules;
    std::string types;
    for (const auto& type : types_) {
        // Throws for an empty entry or a type that this program doesn't know, so only a map of
        // known types can be written.
        const std::string& module = known.at(type.value());
        const auto there = std::ranges::find(modules, module);
        // For a new module the difference is the list's size, the very place that push_back then
        // gives it: modules A, B, A yield 0, 1, 0. The number must be taken first, because
        // push_back can invalidate the iterator.
        types += *type + "\t" + std::to_string(there - modules.begin()) + "\n";
        if (there == modules.end()) modules.push_back(module);
    }
    std::string text;
    for (const std::string& module : modules) text += module + "\n";
    return text + "#\n" + types + "#\n";
}

int SerializedTypeMap::TypeToID(const std::string& type) {
    const auto there = std::ranges::find(types_, type);
    const int id = int(there - types_.begin());
    if (there == types_.end()) types_.emplace_back(type);
    return id;
}

const std::string* SerializedTypeMap::IDToType(std::string_view id) const {
    // An id that was never given out throws, also a negative one, which turns into a huge index.
    const auto& type = types_.at(std::size_t(ToNumber(id)));
    return type ? &*type : nullptr;
}

// ---------------------------------------------------------------- what JSON needs
void JsonTypeInfos::Deserialize(SectionReader& reader, const SerializedTypeMap& types) {
    while (const auto id = reader.Next()) {
        const std::string* base = types.IDToType(*id);
        BaseTypeInfo derived;
        // These lines are read even if base is null, so that the reader arrives at the next base
        // type.
        while (const auto line = reader.Next()) {
            const auto fields = Fields(*line, 2);
            const std::string* type = types.IDToType(fields[1]);
            // An id whose type is gone stays with an empty name, which GetDerivedTypeWithId
            // returns just as it does for an unknown id.
            derived.emplace(fields[0], type ? *type : std::string());
        }
        if (base) baseTypeInfos.emplace(*base, std::move(derived));
    }
    while (const auto line = reader.Next()) {
        const auto fields = Fields(*line, 3);
        TypeInfoForClass info{std::string(fields[1]), ParseBool(fields[2])};
        while (const auto member = reader.Next()) {
            const auto parts = Fields(*member, 4);
            const PropertyMetadata property{std::string(parts[1]), ParseBool(parts[2]),
                                            ParseBool(parts[3])};
            if (!info.properties.emplace(parts[0], property).second)
                throw std::invalid_argument("Type information names a member twice: " +
                                            std::string(parts[0]));
        }
        // Checked only after the members are consumed, for the same reason as with base types
        // above.
        if (const std::string* type = types.IDToType(fields[0]))
            typeInfos.emplace(*type, std::move(info));
    }
}

std::string JsonTypeInfos::Serialize() const {
    SerializedTypeMap types;
    std::string text;
    for (const auto& [base, derived] : baseTypeInfos) {
        // Ids are handed out in order of first use. If the first base is A with "b" for class B,
        // this writes "0", then "b", a tab and "1", then "#".
        text += std::to_string(types.TypeToID(base)) + "\n";
        for (const auto& [id, type] : derived)
            text += id + "\t" + std::to_string(types.TypeToID(type)) + "\n";
        text += "#\n";
    }
    text += "#\n";
    for (const auto& [type, info] : typeInfos) {
        text += std::to_string(types.TypeToID(type)) + "\t" + info.jsonTypeId + "\t" +
                BoolToText(info.omitValidatingPolymorphism) + "\n";
        for (const auto& [jsonName, property] : info.properties)
            text += jsonName + "\t" + property.name + "\t" + BoolToText(property.omitIfNull) +
                    "\t" + BoolToText(property.isPolymorphic) + "\n";
        text += "#\n";
    }
    // Write has to wait until the body is complete, since each TypeToID above may have added a
    // type.
    return types.Write() + text + "#\n";
}
