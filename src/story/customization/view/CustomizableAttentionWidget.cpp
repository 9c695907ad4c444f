/*
 * Reads the mark's fields from its template and raises an event whenever its ID is set, even to
 * the same value.
 */
#include "CustomizableAttentionWidget.h"

#include "engine/node/node.h"

void CustomizableAttentionWidget::Members(MemberList& m) {
    m("pivot", pivot_);
    m("customizableType", customizableType_);
    m("customizableId", customizableId_);
}

void CustomizableAttentionWidget::SetCustomizableId(std::string id) {
    customizableId_ = std::move(id);
    CustomizableIdChanged.Raise(*this);
}
