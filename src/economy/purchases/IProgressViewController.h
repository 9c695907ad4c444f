// The "Please wait" view that is shown while the store works.
#pragma once
#include <memory>

struct IProgressViewController {
    virtual ~IProgressViewController() = default;
    virtual void ShowView() = 0;
    virtual void CloseView() = 0;
};

struct IProgressViewControllerFactory {
    virtual ~IProgressViewControllerFactory() = default;
    virtual std::unique_ptr<IProgressViewController> CreateProgressViewController() = 0;
};
