// The main screen, and who holds it.
#pragma once
#include "IMainViewController.h"
#include "ui/views/stack/GenericView.h"

class MainView : public GenericView {};

class MainViewController : public IMainViewController {
public:
    MainView* GetMainView() const override { return mainView_.Get(); }
    bool IsMainView(const IView& view) const override { return &view == mainView_.Get(); }
    void CreateMainView() override { mainView_ = CreateView<MainView>("MainFlow/MainView"); }
    void DisableMainView() override { SetActive(false); }
    void EnableMainView() override { SetActive(true); }

private:
    void SetActive(bool active) {
        if (mainView_) mainView_->Root().SetActive(active);
    }
    Ref<MainView> mainView_;
};
