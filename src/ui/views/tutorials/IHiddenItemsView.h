// What tutorials need from the view of the game with hidden items.
#pragma once
#include <vector>

class Button;

struct IHiddenItemsObstacle {
    virtual ~IHiddenItemsObstacle() = default;
    virtual void SetTappable(bool tappable) = 0;
    virtual Button& GetButton() const = 0;
};

struct IHiddenItemsView {
    virtual ~IHiddenItemsView() = default;
    virtual void DisableButtons() = 0;  // of all obstacles
    virtual void EnableButtons() = 0;
    // Returns the visible obstacles on top of the first covered item of this size, column by
    // column.
    virtual std::vector<IHiddenItemsObstacle*> FindObstaclesWithHiddenItemOfSize(int width,
                                                                                 int height) = 0;
};
