#include "hashtable_difference.h"

#include "foundation/log/log.h"

#include <algorithm>
#include <functional>

namespace {
constexpr LogCategory differenceLog{"JSON"};

enum class CallbackResult { Continue, Break };
using DifferenceCallback =
    std::function<CallbackResult(const std::string& path, bool isDeleted, const Json& value)>;

bool DeepValueCompare(const Json& a, const Json& b);

bool AreArrayListsEqual(const Json& a, const Json& b) {
    return std::ranges::equal(a.Items(), b.Items(), DeepValueCompare);
}

bool DeepCompare(const Json& a, const Json& b) {
    return std::ranges::equal(a.Members(), b.Members(), [](const auto& one, const auto& other) {
        return one.first == other.first && DeepValueCompare(one.second, other.second);
    });
}

bool DeepValueCompare(const Json& a, const Json& b) {
    const auto kindOf = [](const Json& value) {  // all scalars count as one kind
        const bool isScalar = value.Is() != Json::Kind::Null && value.Is() < Json::Kind::List;
        return isScalar ? Json::Kind::Text : value.Is();
    };
    if (kindOf(a) != kindOf(b)) return false;
    if (a.Is() == Json::Kind::Table) return DeepCompare(a, b);
    if (a.Is() == Json::Kind::List) return AreArrayListsEqual(a, b);
    return a.AsText() == b.AsText();
}

// False if a callback stopped it.
bool EnumerateDifferences(const Json& currentTable, const Json& newTable,
                          const std::string& rootPath, const DifferenceCallback& callback) {
    const auto goesOn = [&](const std::string& path, bool isDeleted, const Json& value) {
        return callback(path, isDeleted, value) == CallbackResult::Continue;
    };
    for (const auto& [name, value] : newTable.Members()) {
        const std::string path = rootPath + name;
        const Json* const current = currentTable.Find(name);
        const bool bothTables =
            current && current->Is() == Json::Kind::Table && value.Is() == Json::Kind::Table;
        if (bothTables) {
            if (!EnumerateDifferences(*current, value, path + ".", callback)) return false;
        } else if (!current || !DeepValueCompare(*current, value)) {
            if (!goesOn(path, false, value)) return false;
        }
    }
    for (const auto& [name, value] : currentTable.Members())
        if (!newTable.Find(name) && !goesOn(rootPath + name, true, true)) return false;
    return true;
}
}  // namespace

bool HashtableDifference::AnyDifference(const Json& currentTable, const Json& newTable) {
    return !EnumerateDifferences(currentTable, newTable, "",
                                 [](auto&, bool, auto&) { return CallbackResult::Break; });
}

// Whether a path with dots leads to a value.
static bool HasValueAt(const Json* from, std::string_view path) {
    while (from && !path.empty()) {
        const std::string_view name = path.substr(0, path.find('.'));
        from = from->Find(name);
        path.remove_prefix(std::min(name.size() + 1, path.size()));
    }
    return from;
}

void HashtableDifference::CollectDiffPaths(const Json& currentTable, const Json& newTable,
                                           const std::string& rootPath, Json& pathsToChange,
                                           Json& pathsToRemove) {
    EnumerateDifferences(
        currentTable, newTable, rootPath,
        [&](const std::string& path, bool isDeleted, const Json& value) {
            const std::string_view names = std::string_view(path).substr(rootPath.size());
            if (!HasValueAt(isDeleted ? &currentTable : &newTable, names))
                Log::Error(differenceLog,
                           "A name in \"{0}\" contains a dot and will be read as two names", names);
            (isDeleted ? pathsToRemove : pathsToChange).Set(path, value);
            return CallbackResult::Continue;
        });
}

// Sets the value at a path, or removes it if "value" is null.
static void ApplyPath(Json& table, std::string_view path, const Json* value) {
    const std::size_t point = path.find('.');
    const std::string_view name = path.substr(0, point);
    if (point == path.npos) return value ? table.Set(name, *value) : table.Remove(name);
    const Json* const below = table.Find(name);
    if (!below && !value) return;
    Json inner = below && below->Is() == Json::Kind::Table ? *below : Json::Table({});
    ApplyPath(inner, path.substr(point + 1), value);
    table.Set(name, std::move(inner));
}

void HashtableDifference::Apply(Json& table, const Json& pathsToChange, const Json& pathsToRemove) {
    for (const auto& [path, value] : pathsToChange.Members()) ApplyPath(table, path, &value);
    for (const auto& [path, value] : pathsToRemove.Members()) ApplyPath(table, path, nullptr);
}
