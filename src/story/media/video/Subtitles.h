// The subtitles of a film, from content/Subtitles. "[L]" starts a new line.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct Subtitle {
    std::string text;
    float startPoint = 0, endPoint = 0;  // seconds from the start of the film

    void Members(MemberList& m);
};

struct Subtitles {
    static constexpr const char* folder = "Subtitles/";
    std::vector<Subtitle> subtitles;  // in the order of their times, without overlaps

    const std::vector<Subtitle>& GetSubtitles() const { return subtitles; }
    std::string Name() const;  // the file's name: "Feast"
    void Members(MemberList& m);
};

// Finds subtitles by their path, such as "Subtitles/Feast". Returns null if there are none.
const Subtitles* FindSubtitles(const std::string& path);

struct ISubtitleDisplay {
    virtual ~ISubtitleDisplay() = default;
    virtual const std::string& Text() const = 0;
    virtual void SetText(std::string text) = 0;
};

// Shows the subtitles of one film, in the player's language. It can't go back.
class SubtitlePlayer {
public:
    SubtitlePlayer(const Subtitles& subtitles, ISubtitleDisplay* display)
        : subtitlesName_(subtitles.Name()), subtitles_(subtitles.subtitles), display_(display) {}

    // Moves on by one subtitle at most. If the film's time jumps ahead, it takes one frame for each
    // subtitle in between.
    void Update(double currentTime);
    void Reset() { Show(""); }
    bool CompletedSubtitles() const { return completedSubtitles_; }

private:
    void Show(std::string text);

    const std::string subtitlesName_;
    const std::vector<Subtitle>& subtitles_;
    ISubtitleDisplay* const display_;
    int index_ = 0;  // the subtitle that is shown, or comes next
    int lastIndex_ = -1;
    bool completedSubtitles_ = false;
};
