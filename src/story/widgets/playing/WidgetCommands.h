// A console command that lists the scenes and people in views.
#pragma once

class CharacterWidgetHandler;
class Commands;
class CutsceneWidgetHandler;

struct WidgetCommands {
    WidgetCommands(Commands& commands, const CutsceneWidgetHandler& scenes,
                   const CharacterWidgetHandler& people);
};
