// Knows all pop-ups by their ids. "Placement.Run" shows one.
#pragma once
#include "IPlacementRunnable.h"

#include <vector>

class Commands;
struct IViewPresentation;

class PlacementRunnableRegistry : public IPlacementRunnableRegistry {
public:
    PlacementRunnableRegistry(Commands& commands, IViewPresentation& viewPresentation);

    void Register(IPlacementRunnable& runnable) override;
    IPlacementRunnable* Find(std::string_view id) const override;

private:
    std::vector<IPlacementRunnable*> all_;
};
