// The running program: its frames, and what the machine does for the game.
#pragma once
#include "foundation/events/event.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Commands;
class Preferences;
struct Options;

// What is built, as players and their machines know it.
struct Program {
    const char* title;
    const char* folder;  // of its files
    const char* version;
    int versionNumber;
    const char* content = nullptr;  // the folder of what ships; null: the one beside the program
};

class Host {
public:
    // Throws a sentence for the player when the program can't start.
    Host(const Program& program, const Options& options);
    ~Host();
    Host(const Host&) = delete;
    static Host& Current();

    // Goes through frames until somebody quits, and ends in order. Gives the exit code.
    int Run();
    void Quit();                                   // the present frame is the last one
    void QuitBecause(const std::string& failure);  // a sentence for standard error; exit code 1

    // From the next frame on, the commands of the command line run: the main screen stands, or a
    // question before it that they may answer.
    void CommandsMayBegin();

    Event<bool> FocusChanged;
    Event<bool> PauseChanged;  // paused: nobody sees the game, and no frames come
    Event<> WhileHidden;       // some times a second, in place of frames
    Event<> FrameEnded;        // nothing is halfway: what has changed can be written
    Event<> Quitting;          // FrameEnded comes once more after it, then preferences are written

    // What follows the first error of game code, which has ended by then. Whoever takes that over
    // quits; else the program ends at once. The exit code is 1 either way.
    std::function<void(const std::string& failure)> afterFailure;

    // Asked when the player closes the window. Who says no has a question for them.
    std::function<bool()> mayClose;

    // What still goes on, or nothing. Asked before each command of the command line but "Wait", and
    // the one behind that; and before the last frame.
    std::function<std::string()> commandsMustWait;
    // Others that needn't wait.
    std::function<bool(std::string_view command)> commandComesAtOnce;

    bool RunsForCommands() const;  // or for a picture: nobody is there to press anything
    bool HasWindow() const;        // that somebody can see
    bool IsPlayed() const;         // somebody sits before it: no commands, and the real clock
    bool Replaces(std::string_view fact) const;     // by --fact
    int Seed() const;                               // of --seed; else 0
    const std::string& Service() const;             // of --service
    std::string TakeLink();                         // the next from before the game was ready
    std::vector<std::string> StartCommand() const;  // starts the same game again

    // Hands the link to the game that runs with these data, or calls its window to the front if
    // somebody only wants to play: then this start is done. False if there is none.
    static bool HandOver(const Program& program, const Options& options);
    Event<std::string_view> LinkArrived;  // so, once TakeLink has no more

    // On standard error, and before whoever has only clicked on an icon.
    static void TellFailedStart(const Program& program, const Options& options, const char* why);
    // Whether the failure comes from the installation: installing it again helps then.
    static bool TellsOfDamage(std::string_view failure);

    // In a browser, if there is one. Those of the game's own service are completed. Only http and
    // https: any other kind of address could start a program of this machine.
    bool OpenAddress(const std::string& address);
    // Of any kind, as folders and stores have them. Never one that somebody else has made.
    bool OpenOwnAddress(const std::string& address);

    Commands& CommandTable();
    Preferences& GetPreferences();

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
