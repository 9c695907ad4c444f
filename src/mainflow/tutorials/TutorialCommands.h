// Commands for both kinds of tutorials.
#pragma once
#include "ITutorialDriver.h"

class Commands;

class TutorialCommands {
public:
    // Adds the commands at once. Their handlers capture this, so the object must stay at its
    // address as long as they can run.
    TutorialCommands(Commands& commands, IViewTutorialDriver& views, ILevelTutorialDriver& levels);

private:
    Routine Enable(bool areOn);
    Routine Follow();

    Commands& commands_;
    IViewTutorialDriver& views_;
    ILevelTutorialDriver& levels_;
};
