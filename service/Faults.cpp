/*
 * Keeps one fault per path in memory and uses it up answer by answer. Set stores a fault as text,
 * and TakeFault hands that text out and counts it down; acting on it is up to the caller, with
 * Distort as the helper that rewrites JSON.
 */
#include "Faults.h"

#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"

#include <algorithm>

namespace {
// Works at any depth inside tables: {"a": {"b": [1]}} keeps "a" as a table with "b" as null, and
// both tables gain "_odd". Plain values stay as they are.
Json DistortJson(const Json& value) {
    if (value.Is() == Json::Kind::List) return {};
    if (value.Is() != Json::Kind::Table) return value;
    Json table = Json::Table({{"_odd", Json::Table({{"unheard", Json::List({1, "two"})}})}});
    for (const auto& [name, member] : value.Members()) table.Set(name, DistortJson(member));
    return table;
}
}  // namespace

std::string Faults::Set(const std::string& path, const std::string& how, std::optional<int> times) {
    constexpr std::string_view words[] = {"lost", "cut", "odd", "normal"};
    const std::optional<int> number = ReadNumber<int>(how);
    // Negative numbers pass, because return codes can be below zero.
    if (number ? *number >= 600 : std::ranges::find(words, how) == std::end(words))
        return Format("HOW must be a return code, a status, lost, cut, odd or normal, not \"{0}\"",
                      how);
    if (times && *times < 1) return "TIMES must be at least 1";
    // A new fault replaces the path's old one and its count. "normal" for "*" removes the faults
    // of all paths, not just the one stored under "*".
    if (how != "normal")
        faults_[path] = {how, times.value_or(-1)};
    else if (path == "*")
        faults_.clear();
    else
        faults_.erase(path);
    return "";
}

std::string Faults::TakeFault(const std::string& path) {
    auto fault = faults_.find(path);
    // A path's own fault comes first, and "*" isn't counted down then.
    if (fault == faults_.end()) fault = faults_.find("*");
    if (fault == faults_.end()) return "";
    // Copied, because the next line may erase the entry. With 2 left, the second call still
    // returns the fault and then removes it; -1 is never counted down.
    const std::string how = fault->second.effect;
    if (fault->second.left > 0 && --fault->second.left == 0) faults_.erase(fault);
    return how;
}

std::string Faults::Distort(const std::string& answer) {
    const auto parsed = JsonText::Parse(answer);
    // Only an answer that parses and begins with a brace is changed.
    return parsed && answer.starts_with('{')
               ? JsonSerializer::Encode(DistortJson(parsed->Top().Tree()))
               : answer;
}

std::vector<std::vector<std::string>> Faults::Rows() const {
    std::vector<std::vector<std::string>> rows;
    for (const auto& [path, fault] : faults_)
        rows.push_back(
            {path, fault.effect,
             fault.left < 0 ? "until it's set to normal" : Format("{0} times", fault.left)});
    return rows;
}
