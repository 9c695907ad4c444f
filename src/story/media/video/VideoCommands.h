#pragma once
#include "foundation/fibers/routine.h"

#include <optional>
#include <string>

class Commands;
struct IFlowStack;
struct IFullScreenVideoClientViewControllerFactory;
struct IViewStack;

class VideoCommands {
public:
    VideoCommands(Commands& commands, IFullScreenVideoClientViewControllerFactory& factory,
                  IFlowStack& flowStack, IViewStack& viewStack);

private:
    Routine Play(std::string id, std::optional<std::string> subtitlesPath);
    void Print() const;

    Commands& commands_;
    IFullScreenVideoClientViewControllerFactory& factory_;
    IFlowStack& flowStack_;
    IViewStack& viewStack_;
};
