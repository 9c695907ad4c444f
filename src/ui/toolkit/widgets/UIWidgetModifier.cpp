/*
 * Connects a modifier to the widget on its node. While it's enabled, Modify runs whenever the
 * widget raises OnPostFill. Enabling and disabling both mark the widget, because its mesh has to
 * be filled again to gain or lose the edit.
 */
#include "UIWidgetModifier.h"

#include "foundation/log/log.h"

void UIWidgetModifier::OnEnabled() {
    widget_ = Owner().Find<UIWidget>();
    if (!widget_)
        return Log::Error(LogCategory{"Toolkit"}, "{0}: {1}", Owner().Path(), FindError());
    filled_ = widget_->OnPostFill.Connect([this](MeshData& mesh) { Modify(mesh); });
    MarkAsChanged();
}

void UIWidgetModifier::OnDisabled() {
    filled_ = {};
    widget_ = Owner().Find<UIWidget>();
    MarkAsChanged();
}

std::string UIWidgetModifier::FindError() const {
    return Owner().Find<UIWidget>() ? "" : "there must be a widget on the same node";
}

void UIWidgetModifier::MarkAsChanged() {
    if (widget_) widget_->MarkAsChanged();
}
