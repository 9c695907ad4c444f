// Base class of components that edit the mesh of the widget on their node whenever it's filled.
// Several modifiers edit it in the order in which they were enabled.
#pragma once
#include "UIWidget.h"
#include "engine/node/checking_content.h"

class UIWidgetModifier : public Component, public ICheckedContent {
public:
    void OnMembersRead() override { MarkAsChanged(); }
    void OnEnabled() override;
    void OnDisabled() override;
    std::string FindError() const override;

    virtual void Modify(MeshData& mesh) = 0;
    UIWidget* Widget() const { return widget_.Get(); }
    void MarkAsChanged();

protected:
    template <class T> void Set(T& member, const T& value) {
        member = value;
        MarkAsChanged();
    }

private:
    Ref<UIWidget> widget_;
    Connection filled_;
};
