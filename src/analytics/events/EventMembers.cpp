/*
 * Turns an event into a list of parameters by visiting its members with a collector, which tries
 * the supported types on each one until one fits. Modules' tables use this on empty events and
 * loggers on filled ones, so unset parameters are listed too.
 */
#include "EventMembers.h"

#include "foundation/records/marks.h"
#include "foundation/records/members.h"
#include "foundation/text/format.h"

namespace {
// Whatever isn't one of the four named types counts as DateTime, so a new type needs its own
// branch here.
template <class T> constexpr ParameterType typeOf =
    std::is_same_v<T, bool>          ? ParameterType::Bool
    : std::is_same_v<T, int>         ? ParameterType::Int
    : std::is_same_v<T, double>      ? ParameterType::Double
    : std::is_same_v<T, std::string> ? ParameterType::String
                                     : ParameterType::DateTime;

class Collector final : public MemberList {
public:
    std::vector<analytics::Parameter> all;

private:
    void VisitMember(std::string_view name, void* member, const MemberType& type,
                     const MemberNote& note) override {
        // TryAdd reads both fields, so they are set before the chain below. The chain stops at the
        // first type that fits; if none does, the member is skipped.
        name_ = name;
        note_ = &note;
        (TryAdd<bool>(member, type) || TryAdd<int>(member, type) || TryAdd<double>(member, type) ||
         TryAdd<std::string>(member, type) || TryAdd<DateTime>(member, type));
    }

    // There is one memberType constant for each type, so its address identifies the parameter's
    // type.
    template <class T> bool TryAdd(void* member, const MemberType& type) {
        const bool required = &type == &memberType<RequiredParam<T>>;
        if (!required && &type != &memberType<OptionalParam<T>>) return false;
        // RequiredParam and OptionalParam add no data to EventParam<T>, so a pointer to either can
        // be read as one to their base. A virtual function in them could shift the base and break
        // this.
        const auto& value = static_cast<EventParam<T>*>(member)->GetValue();
        all.push_back({.Id = std::string(name_),
                       .ValueType = typeOf<T>,
                       .IsRequired = required,
                       .IsPersonal = (note_->marks & Mark::Personal) != 0,
                       .Description = note_->description});
        // An unset parameter stays in the list with an unset value, which differs from 0 or "".
        if (value) all.back().Value.value = *value;
        return true;
    }

    std::string_view name_;
    const MemberNote* note_ = nullptr;
};
}  // namespace

std::vector<analytics::Parameter> MemberInfoUtils::GetAllProperties(const AnalyticsEvent& event) {
    Collector collector;
    const_cast<AnalyticsEvent&>(event).Members(collector);  // only reads
    return std::move(collector.all);
}

std::string ToText(const ParameterValue& value) {
    struct {
        std::string operator()(std::monostate) const { return {}; }
        std::string operator()(bool truth) const { return truth ? "true" : "false"; }
        std::string operator()(int number) const { return std::to_string(number); }
        std::string operator()(double number) const { return Format("{0}", number); }
        std::string operator()(const std::string& text) const { return text; }
        std::string operator()(const DateTime& date) const { return ToText(date); }
    } text;
    return std::visit(text, value.value);
}
