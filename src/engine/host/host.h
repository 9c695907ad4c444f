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

// The program's name, version and folders.
struct Program {
    const char* title;
    // Name of the folders for its files, and the window's class. The same name must be in
    // GAME_URL_SCHEME (content/Constants.json), or desktops don't find the window's icon, and games
    // with --data take the links away from the usual one.
    const char* folder;
    const char* version;
    int versionNumber;
    const char* content = nullptr;  // folder of the shipped files; null: next to the program
};

class Host {
public:
    // If the program can't start, throws a sentence for the player.
    Host(const Program& program, const Options& options);
    ~Host();
    Host(const Host&) = delete;
    static Host& Current();

    // Runs frames until the program quits, and shuts it down. Returns the exit code.
    int Run();
    void Quit();                                     // the current frame is the last one
    void QuitWithError(const std::string& failure);  // prints this sentence; the exit code is 1

    // Runs the commands of the command line from the next frame on. Call this once the main screen
    // is open, or before it if there is a question that a command may have to answer.
    void StartCommands();

    Event<bool> FocusChanged;
    Event<bool> PauseChanged;  // true: the game is hidden, and there are no frames
    Event<> WhileHidden;       // several times a second, instead of frames
    Event<> FrameEnded;        // nothing is half done, so changes can be saved
    Event<> Quitting;          // followed by a last FrameEnded; then preferences are saved

    // Called at the end of the frame in which game code first threw an exception. It must make sure
    // that the program quits. If it isn't set, the program ends at once. The exit code is 1 either
    // way.
    std::function<void(const std::string& failure)> afterFailure;

    // Called when the player closes the window, unless it's hidden. To ask them something first,
    // return false.
    std::function<bool()> mayClose;

    // Returns what is still going on, or an empty string. Before the host runs a command of the
    // command line, or quits after the last one, it waits until this is empty. It doesn't wait
    // before "Wait", nor after "Wait" or "Film".
    std::function<std::string()> pendingWork;
    // Returns true for other commands that needn't wait.
    std::function<bool(std::string_view command)> commandNeedsNoWait;

    bool IsUnattended() const;  // it runs commands or makes a picture, so nobody presses anything
    bool HasWindow() const;     // a visible one
    bool HasPlayer() const;     // in a window, without commands, and with the real clock
    bool OverridesFact(std::string_view fact) const;  // true if --fact sets it
    int Seed() const;                                 // from --seed, or 0
    const std::string& ServiceAddress() const;        // from --service
    std::string TakeLink();                         // a link from before the game was ready, or ""
    std::vector<std::string> StartCommand() const;  // starts the same game again

    // Passes the link on to a game that is already running with the same data. Without a link,
    // brings that game's window to the front if this is an ordinary start (see
    // Options::IsForPlayer). Returns true if that worked. This program can then end.
    static bool PassToRunningGame(const Program& program, const Options& options);
    // Raised for new links, once TakeLink has returned an empty string.
    Event<std::string_view> LinkArrived;

    // Prints the reason to standard error. On an ordinary start (see Options::IsForPlayer), also
    // shows it in a message box.
    static void ReportFailedStart(const Program& program, const Options& options, const char* why);
    // True if the failure seems to come from damaged program files, so that installing the game
    // again may help.
    static bool IsDamageError(std::string_view failure);

    // Opens the address in a browser, if there is one. Only allows http, https and the game's own
    // service, whose addresses it completes. Any other kind could start a program on this machine.
    bool OpenAddress(const std::string& address);
    // Opens any kind of address, such as a folder or a store's page. Never use this for an address
    // that comes from other people.
    bool OpenOwnAddress(const std::string& address);

    Commands& GetCommands();
    Preferences& GetPreferences();

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
