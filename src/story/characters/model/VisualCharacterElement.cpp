/*
 * Lists the members that all visual elements share, and fills in a missing id or name when it's
 * first asked for.
 */
#include "VisualCharacterElement.h"

#include "CharacterCustomization.h"
#include "engine/node/node.h"

void VisualCharacterElement::Members(MemberList& m) {
    m("category", category);
    m("isDefault", isDefault);
    m("id", id_);
    m("name", name_);
}

const std::string& VisualCharacterElement::Id() {
    if (id_.empty()) GenerateNewId();
    return id_;
}

void VisualCharacterElement::GenerateNewId() { id_ = NewElementId(); }

const std::string& VisualCharacterElement::Name() {
    // Once taken, the name no longer follows the node's.
    if (name_.empty()) name_ = Owner().name;
    return name_;
}
