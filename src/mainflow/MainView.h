// The main screen, and who holds it.
#pragma once
#include "ui/views/stack/GenericView.h"

class MainView : public GenericView {};

struct IMainViewController {
    virtual ~IMainViewController() = default;
    virtual MainView* GetMainView() const = 0;  // none before the main flow has made it
    virtual void CreateMainView() = 0;
    virtual void DisableMainView() = 0;
    virtual void EnableMainView() = 0;
};

class MainViewController : public IMainViewController {
public:
    MainView* GetMainView() const override { return mainView_.Get(); }
    void CreateMainView() override { mainView_ = CreateView<MainView>("MainFlow/MainView"); }
    void DisableMainView() override { SetActive(false); }
    void EnableMainView() override { SetActive(true); }

private:
    void SetActive(bool active) {
        if (mainView_) mainView_->Root().SetActive(active);
    }
    Ref<MainView> mainView_;
};
