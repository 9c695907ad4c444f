// Creates the main screen's view, and gives access to it.
#pragma once

class MainView;
struct IView;

struct IMainViewController {
    virtual ~IMainViewController() = default;
    virtual MainView* GetMainView() const = 0;  // null until the main flow has created it
    virtual bool IsMainView(const IView& view) const = 0;
    virtual void CreateMainView() = 0;
    virtual void DisableMainView() = 0;
    virtual void EnableMainView() = 0;
};
