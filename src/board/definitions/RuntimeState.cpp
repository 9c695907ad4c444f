#include "RuntimeState.h"

#include "foundation/records/json_text.h"
#include "foundation/records/kinds.h"

std::string_view RuntimeState::StoredId() const {
    return Kinds<RuntimeState>::Table().FindId(typeid(*this));
}

namespace {
struct TransientPart {
    RuntimeState* state;
    void Members(MemberList& m) { state->TransientMembers(m); }
};
}  // namespace

std::string RuntimeState::TransientMembersAsJson() const {
    const TransientPart part{const_cast<RuntimeState*>(this)};  // writing JSON doesn't change it
    std::string text = JsonSerializer::Write(memberType<TransientPart>, &part);
    return text == "{}" ? "" : text;
}

std::unique_ptr<RuntimeState> RuntimeState::CreateCopy() const {
    auto copy = Class().make();
    const TransientPart from{const_cast<RuntimeState*>(this)};
    TransientPart to{copy.get()};
    MemberCopier().Copy(memberType<TransientPart>, &from, &to);
    MemberCopier().Copy(memberType<RuntimeState>, this, copy.get());
    return copy;
}

bool RuntimeState::CompareValues(const RuntimeState& other) const {
    if (&other.Class() != &Class()) throw std::bad_cast();
    const auto& type = memberType<RuntimeState>;
    return JsonSerializer::Write(type, this) == JsonSerializer::Write(type, &other);
}
