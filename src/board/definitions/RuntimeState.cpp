#include "RuntimeState.h"

#include "foundation/records/json_text.h"
#include "foundation/records/kinds.h"

std::string_view RuntimeState::StoredId() const {
    return Kinds<RuntimeState>::Table().FindId(typeid(*this));
}

std::unique_ptr<RuntimeState> RuntimeState::CreateCopy() const {
    auto copy = Class().make();
    MemberCopier().Copy(memberType<RuntimeState>, this, copy.get());
    return copy;
}

bool RuntimeState::CompareValues(const RuntimeState& other) const {
    if (&other.Class() != &Class()) throw std::bad_cast();
    const auto& type = memberType<RuntimeState>;
    return JsonSerializer::Write(type, this) == JsonSerializer::Write(type, &other);
}
