// Toolkit screens that show what the toolkit can do.
#pragma once
#include "engine/node/template_path.h"
#include "ui/toolkit/forms/InputFieldsForm.h"
#include "ui/toolkit/lists/UIPickerPanel.h"
#include "ui/toolkit/lists/UIVirtualListPanel.h"
#include "ui/toolkit/views/UIView.h"

class UILabel;

// A long list. Tapping a row shows its number, and one row climbs on request.
class ToolkitListSample : public UIView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

protected:
    void ViewWillAppear() override { Build(); }

private:
    void Build();
    void Climb();

    Ref<UIListPanel> people_;
    Ref<UILabel> picked_;
    TemplatePath row_;
    int count_ = 0;
    Fiber climbing_;
};

// The Return key checks both fields. If they are valid, the view closes with the typed text.
class ToolkitFormSample : public UIView {
public:
    void Members(MemberList& m) override;

protected:
    void ViewWillAppear() override;

private:
    void Check();

    Ref<InputFieldsForm> form_;
    Ref<UILabel> error_;
    Connection submitted_;
};

// An overlay that several views can share.
class ToolkitOverlaySample : public UIView {};

// More parts of the toolkit. Most of them aren't used by any screen of the game.
class ToolkitMoreSample : public UIView, public IVirtualListDataProvider {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void FillCellWithData(int index, Node& cell) override;

protected:
    void ViewWillAppear() override;
    void ViewDidAppear() override { ObtainOverlay<ToolkitOverlaySample>(); }
    void ViewWillDisappear() override { ReleaseOverlay<ToolkitOverlaySample>(); }

private:
    void FillPicker();
    void FillOthers();
    void Write();

    Ref<UIPickerPanel> picker_;
    Ref<UIVirtualListPanel> endless_;
    Ref<UIGridPanel> grid_;
    Ref<UIVerticalListVariableHeightItems> heights_;
    Ref<UILabel> chosen_, counted_;
    TemplatePath cell_, row_;
    int count_ = 0;
    Connection written_;
    Fiber shaking_;
};
