// Hides all views at once, to take pictures of what is behind them. They stay on their stack.
#pragma once

class Commands;
struct IViewStack;

class UIVisibilityToggler {
public:
    explicit UIVisibilityToggler(const IViewStack& viewStack) : viewStack_(viewStack) {}
    void SetVisible(bool isVisible) const;

private:
    const IViewStack& viewStack_;
};

class UICommandsSystem {
public:
    UICommandsSystem(Commands& commands, IViewStack& viewStack);

private:
    UIVisibilityToggler toggler_;
};
