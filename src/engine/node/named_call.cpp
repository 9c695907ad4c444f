/*
 * Runs a stored call, and turns it into text, back from text and into copies. An action alone
 * climbs the tree; one with a target is tried on that node only.
 */
#include "named_call.h"

#include "foundation/log/log.h"

bool NamedCall::Run(Node& from, UnansweredCall unanswered) const {
    if (action_.empty()) return false;
    if (goesUpwards_) return from.CallUpwards(action_, unanswered);
    if (target_ && target_->Call(action_)) return true;
    if (unanswered == UnansweredCall::Logged) from.LogUnansweredCall(action_);
    return false;
}

std::string ToText(const NamedCall& call) {
    return call.goesUpwards_ ? call.action_ : ToText(call.target_) + "." + call.action_;
}

bool FromText(std::string_view text, NamedCall& call, MemberList& list) {
    // "Panel/List.Refresh" splits at its last dot into the target "Panel/List" and the action
    // "Refresh"; "Close" has no dot and goes upwards.
    const std::size_t dot = text.rfind('.');
    call = NamedCall(std::string(text.substr(dot == text.npos ? 0 : dot + 1)));
    call.goesUpwards_ = dot == text.npos;
    return call.goesUpwards_ || FromText(text.substr(0, dot), call.target_, list);
}

void CopyMember(const NamedCall& from, NamedCall& to, MemberList& list) {
    to = from;
    CopyMember(from.target_, to.target_, list);
}
