// The notification service of the desktop, reached over the session's bus. Whatever stands in a
// text is shown as it is.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct DesktopNotice {
    std::string id, title, text;
    bool isImportant = false;
};

class DesktopNotices {
public:
    static bool HasSession();  // else there is no desktop to ask

    // The icon is a file, and may be none.
    explicit DesktopNotices(std::string program, std::string icon = {});
    ~DesktopNotices();

    void Show(const DesktopNotice& notice);  // in place of the one with its id
    void Close(const std::string& id);
    void CloseAll();

    // What a program has shown stays when it ends. Another one can take it away by these numbers,
    // as long as the session is the same: a new one gives them to others.
    std::vector<std::int64_t> Numbers();
    std::string Session() const;
    void TakeAway(const std::string& session, const std::vector<std::int64_t>& numbers);

    // Hears what the desktop has to say, and waits so long for it.
    void Listen(int milliseconds = 0);
    std::string TakeClicked();  // the id of a notice that the player has pressed, or none

    bool IsGone() const;       // there is no such service, or no longer
    bool HasAnswered() const;  // until then nobody knows whether there is one
    bool ShowsAny() const;     // or is about to
    int Handle() const;        // for poll; -1 without a session

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
