// A call by name that a template sets. click: "Close" goes up the tree to the first node that
// answers; click: "Panel/List.Refresh" goes to one particular node.
#pragma once
#include "node.h"

class NamedCall {
public:
    NamedCall() = default;
    explicit NamedCall(std::string action) : action_(std::move(action)) {}

    // Returns false if no node has answered, or if the name is empty.
    bool Run(Node& from, UnansweredCall unanswered = UnansweredCall::Logged) const;
    explicit operator bool() const { return !action_.empty(); }

private:
    friend std::string ToText(const NamedCall& call);
    friend bool FromText(std::string_view text, NamedCall& call, MemberList& list);
    friend void CopyMember(const NamedCall& from, NamedCall& to, MemberList& list);

    std::string action_;
    Ref<Node> target_;
    bool goesUpwards_ = true;
};
