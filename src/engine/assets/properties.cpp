#include "properties.h"

#include "foundation/log/log.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/numbers.h"
#include "foundation/text/strings.h"
#include "foundation/values/colour.h"
#include "instantiator.h"

#include <algorithm>
#include <optional>

namespace {
constexpr LogCategory assets{"Assets"};

// Reads hand-written numbers: "1,5" is 1.5, "(3)" and "3-" are -3. In whole numbers, "12,000" is
// 12000.
std::optional<double> ReadWrittenNumber(std::string_view text, MemberType::Kind kind) {
    std::string digits(Trim(text));
    if (kind == MemberType::Integer)
        std::erase(digits, ',');
    else
        std::ranges::replace(digits, ',', '.');
    const auto negate = [&](std::size_t from, std::size_t length) {
        digits = "-" + digits.substr(from, length);
    };
    if (digits.size() > 2 && digits.front() == '(' && digits.back() == ')')
        negate(1, digits.size() - 2);
    else if (digits.size() > 1 && digits.back() == '-')
        negate(0, digits.size() - 1);
    return ReadNumber<double>(std::string_view(digits).substr(digits.starts_with('+')));
}

// Converts a number or bool that was written as text. Returns any other value unchanged.
Json ConvertFromText(const Json& value, MemberType::Kind kind) {
    if (value.Is() != Json::Kind::Text) return value;
    if (kind == MemberType::Boolean) {
        const std::string text = ToLower(Trim(value.Text()));
        return text == "true" ? Json(true) : text == "false" ? Json(false) : value;
    }
    const auto number = ReadWrittenNumber(value.Text(), kind);
    if (!number) return value;
    return kind == MemberType::Integer && *number == std::int64_t(*number)
               ? Json(std::int64_t(*number))
               : Json(*number);
}
}  // namespace

void PropertyList::operator()(std::string_view name, MethodReference& property,
                              std::string_view message) {
    const Json* const value = values_.Find(name);
    property.receiver = findReference_(name);
    property.message =
        value && value->Is() == Json::Kind::Text ? value->Text() : std::string(message);
}

Node* PropertyList::FindInstance(Node& node) {
    auto* const instantiator = node.Find<InstantiatorBase>();
    if (!instantiator) return nullptr;
    if (!instantiator->GetInstance()) instantiator->CreateInstance();
    return instantiator->GetInstance();
}

bool PropertyList::Read(std::string_view name, void* property, const MemberType& type,
                        const MemberNote& note) {
    const Json* const value = values_.Find(name);
    if (!value || value->Is() == Json::Kind::Null) return false;
    if (type.kind == MemberType::Text) {
        const std::string text = value->AsText();
        *static_cast<std::string*>(property) =
            note.marks & Mark::SourceText ? localize_(text) : text;
        return true;
    }
    const bool isColour = type.type && *type.type == typeid(Colour);
    const bool isPlain = type.kind == MemberType::Boolean || type.kind == MemberType::Integer ||
                         type.kind == MemberType::Number;
    std::vector<std::string> problems;
    JsonSerializer::FromTree(isPlain ? ConvertFromText(*value, type.kind) : *value, type, property,
                             problems);
    for (const std::string& problem : problems)
        Log::Error(assets, "{0}: {1}{2}", place_, name, problem);
    if (problems.empty()) return true;
    if (isColour) *static_cast<Colour*>(property) = {0, 0, 0, 0};
    return type.kind != MemberType::Choice;  // after an error, only enums get their default
}
