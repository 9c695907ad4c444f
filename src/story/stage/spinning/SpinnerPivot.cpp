#include "SpinnerPivot.h"

#include "foundation/records/members.h"
#include "foundation/text/strings.h"

void SpinnerPivot::Members(MemberList& m) { m("transform", transform_); }

Node* CharacterSpinnerPivot::FindRig(const Node& character) {
    for (Node* const child : character.Children())
        if (ContainsIgnoringCase(child->name, "rig")) return child;
    return nullptr;
}
