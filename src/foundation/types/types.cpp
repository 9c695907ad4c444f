/*
 * Searches the registered classes and reports their members with names, defaults and notes.
 * PropertiesOf makes a new object of a class and lets PropertyLister visit it; the visit calls
 * back VisitMember, which records one member and then goes into whatever it contains.
 * GetProperties filters those lists by marks, and DescribeTypes turns them into text. No result is
 * kept here between calls, so listing members makes new objects each time.
 */
#include "types.h"

#include "foundation/records/choice_names.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/marks.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace {
// Compares the type_info objects, not the pointers: one type may have several of them at different
// addresses.
bool ContainsType(const std::vector<const std::type_info*>& types, const std::type_info& wanted) {
    return std::ranges::any_of(types, [&](const std::type_info* type) { return *type == wanted; });
}

bool Matches(const KindClass& type, const QueryObject& query) {
    // All wanted marks must be present, not just one: marks 01 with 11 wanted gives 01, which
    // isn't 11. With 0 wanted, this half accepts every class.
    return (type.note.marks & query.hasAttributes) == query.hasAttributes &&
           MatchesMultiFilter(AssemblyOfFile(type.file), query.assemblyFilter);
}

bool InheritsFrom(const KindClass& type, const std::type_info& base) {
    // Knows only the kind's base and the registered interfaces, so a class between the base and
    // this one isn't found. A class doesn't inherit from itself.
    return *type.type != base && (*type.kind->base == base || ContainsType(type.interfaces, base));
}

// Lists the members of a new object. To see what lists, maps and optionals contain, it adds an item
// to each; the object is thrown away afterwards.
class PropertyLister final : public MemberList {
public:
    // Starting with the outermost record keeps it from being listed again inside itself, and gives
    // VisitMember's error message a class to name.
    explicit PropertyLister(const MemberType& type) : type_(type) { inside_.push_back(&type); }

    void Visit(void* object) { type_.members(object, *this); }

    std::vector<Property> properties;

private:
    void VisitMember(std::string_view name, void* member, const MemberType& type,
                     const MemberNote& note) override {
        // path_ is empty or ends with a dot: "steps[]." and "text" give "steps[].text". Duplicates
        // are sought by this whole path, so different records may use the same name.
        const std::string path = path_ + std::string(name);
        const bool known = std::ranges::any_of(
            properties, [&](const Property& property) { return property.name == path; });
        if (known)
            throw std::logic_error("Type: " + NameOf(*inside_.back()->type) +
                                   " contains duplicate keys for: " + std::string(name));
        // The default must be read before LookInside, which adds an item to lists, maps and
        // optionals; afterwards the text would show that item.
        properties.push_back({path, &type, note, ValueOf(type, member)});
        LookInside(type, member, path);
    }

    static std::string ValueOf(const MemberType& type, void* member) {
        // These have no text of their own; LookInside lists their members instead.
        if (type.kind == MemberType::Record || type.kind == MemberType::Pointer) return {};
        if (type.kind == MemberType::Number && type.size == sizeof(float))
            return Format("{0}", *static_cast<const float*>(member));
        std::string text = JsonSerializer::Write(type, member);
        if (type.kind == MemberType::Choice) return ChoiceName(type, text);
        // Empty text makes DescribeType leave out the " = " part.
        return text == "null" || text == "[]" || text == "{}" ? std::string() : text;
    }

    // Compares numbers as decimal text, because that is how the serializer has written the value.
    // Without a match, the number itself is returned.
    static std::string ChoiceName(const MemberType& type, const std::string& number) {
        std::string named = number;  // combined flags may have no name
        FindChoice(type.names, [&](std::string_view name, std::int64_t is) {
            const bool found = std::to_string(is) == number;
            if (found) named = name;
            return found;
        });
        return named;
    }

    // Extends the path by what the value is: a list "steps" of records goes on as "steps[]", then
    // "steps[].", and its members become "steps[].text". An optional adds nothing to the path.
    // Kinds of value without a case contain no members, which ends the recursion.
    void LookInside(const MemberType& type, void* value, const std::string& path) {
        switch (type.kind) {
            case MemberType::Record: return LookIntoRecord(type, value, path + ".");
            case MemberType::List:
            case MemberType::Map:
                return LookInside(*type.elementType, type.add(value, {}), path + "[]");
            case MemberType::Optional:
                return LookInside(*type.elementType, type.add(value, {}), path);
            case MemberType::Pointer:  // kinds are listed separately
                // An object is made only if the pointer's type isn't the base of registered
                // classes. If add returns null, just the pointer itself is listed.
                if (void* made = IsKind(*type.elementType->type) ? nullptr : type.add(value, {}))
                    LookIntoRecord(*type.elementType, made, path + ".");
                return;
            default: return;
        }
    }

    // Doesn't repeat a record inside itself: some contain others of their own class.
    void LookIntoRecord(const MemberType& type, void* record, const std::string& path) {
        // Finds only records that are still open, by the address of their MemberType. Two
        // neighbouring members of the same class are therefore both expanded, while a nested one
        // is listed without its members.
        if (std::ranges::find(inside_, &type) != inside_.end()) return;
        inside_.push_back(&type);
        // The members call comes back to VisitMember, which reads path_. The old prefix has to
        // return afterwards, or the outer record's next members would be listed under this one.
        const std::string outer = std::exchange(path_, path);
        type.members(record, *this);
        path_ = outer;
        inside_.pop_back();
    }

    const MemberType& type_;
    std::vector<const MemberType*> inside_;  // records, the innermost last
    std::string path_;
};
}  // namespace

bool IsKind(const std::type_info& type) {
    // A base without any registered class isn't found, so it doesn't count as a kind.
    return std::ranges::any_of(AllKindClasses(),
                               [&](const KindClass* each) { return *each->kind->base == type; });
}

std::vector<const KindClass*> GetTypes(const TypeQueryObject& query) {
    std::vector<const KindClass*> found;
    for (const KindClass* type : AllKindClasses()) {
        // An empty list of interfaces is fulfilled by every class, as is a null inheritsFrom
        // below.
        const bool implementsAll = std::ranges::all_of(
            query.implementsInterfaces,
            [&](const std::type_info* wanted) { return InheritsFrom(*type, *wanted); });
        const bool inherits = !query.inheritsFrom || InheritsFrom(*type, *query.inheritsFrom);
        if (implementsAll && inherits && Matches(*type, query)) found.push_back(type);
    }
    return found;
}

std::vector<Property> PropertiesOf(const KindClass& type) {
    if (!type.kind->members) return {};
    // The object is held as void, so the kind has to supply the function that destroys it. It also
    // runs when the lister throws because of a duplicate name.
    const std::unique_ptr<void, void (*)(void*)> object(type.make(), type.kind->destroy);
    PropertyLister lister(*type.kind->members);
    lister.Visit(object.get());
    // Without the move, the vector would be copied, since it's a member of a local object and not
    // the object itself. The properties outlive the visited object because they hold its values as
    // text.
    return std::move(lister.properties);
}

std::vector<PropertyOfType> GetProperties(const QueryObject& query) {
    std::vector<PropertyOfType> found;
    // Only the assembly filter is passed on. The marks are meant for members here; passed on, they
    // would drop classes whose own note lacks them.
    for (const KindClass* type : GetTypes({{.assemblyFilter = query.assemblyFilter}}))
        for (Property& property : PropertiesOf(*type))
            if ((property.note.marks & query.hasAttributes) == query.hasAttributes)
                found.push_back({type, std::move(property)});
    return found;
}

// ---------------------------------------------------------------- for people
static std::string DescribeNote(const MemberNote& note) {
    std::string text = note.description;
    // Separates the parts only where something precedes them: the description "Name" with the
    // personal mark gives "  // Name; personal", the mark alone "  // personal".
    const auto add = [&](unsigned mark, const char* name) {
        if (note.marks & mark) text.append(text.empty() ? "" : "; ") += name;
    };
    add(Mark::Personal, "personal");
    add(Mark::SourceText, "source text");
    return text.empty() ? text : "  // " + text;
}

static std::string DescribeType(const KindClass& type) {
    const bool isFromHeader = std::string_view(type.file).ends_with(".h");  // used by many modules
    std::string text = "  " + (type.id.empty() ? "(no id)" : type.id) + ": " + NameOf(*type.type) +
                       (isFromHeader ? "" : " in " + RoomOfFile(type.file)) +
                       DescribeNote(type.note) + "\n";
    for (const Property& property : PropertiesOf(type))
        text += "    " + property.name + ": " + NameOf(*property.type) +
                (property.value.empty() ? "" : " = " + property.value) +
                DescribeNote(property.note) + "\n";
    return text;
}

std::string DescribeTypes(std::string_view name) {
    // Kinds are gathered in the order in which their first class appears, each once, so that
    // classes of one kind stand together.
    std::vector<const KindTable::Entries*> kinds;
    for (const KindClass* type : AllKindClasses())
        if (std::ranges::find(kinds, type->kind) == kinds.end()) kinds.push_back(type->kind);

    std::string text;
    for (const KindTable::Entries* kind : kinds) {
        const std::string kindName = NameOf(*kind->base);
        std::string classes;
        for (const KindClass& type : kind->classes) {
            // The name of a kind picks all its classes; an id or a class name picks single ones.
            const bool picked =
                name.empty() || name == kindName || name == type.id || name == NameOf(*type.type);
            if (picked) classes += DescribeType(type);
        }
        // A kind without picked classes gets no heading, so an unknown name gives empty text.
        if (!classes.empty()) text += kindName + "\n" + classes;
    }
    return text;
}
