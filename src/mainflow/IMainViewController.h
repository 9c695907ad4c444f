// Who holds the main screen's view.
#pragma once

class MainView;
struct IView;

struct IMainViewController {
    virtual ~IMainViewController() = default;
    virtual MainView* GetMainView() const = 0;  // none before the main flow has made it
    virtual bool IsMainView(const IView& view) const = 0;
    virtual void CreateMainView() = 0;
    virtual void DisableMainView() = 0;
    virtual void EnableMainView() = 0;
};
