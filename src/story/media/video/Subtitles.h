// What is read while a film plays, written below content/Subtitles. "[L]" begins a new line.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct Subtitle {
    std::string text;
    float startPoint = 0, endPoint = 0;  // seconds of the film

    void Members(MemberList& m);
};

struct Subtitles {
    static constexpr const char* folder = "Subtitles/";
    std::vector<Subtitle> subtitles;  // one after another

    const std::vector<Subtitle>& GetSubtitles() const { return subtitles; }
    std::string Name() const;  // that of its file: "Feast"
    void Members(MemberList& m);
};

// By their path, "Subtitles/Feast". None, and a line in the log, when there are no such ones.
const Subtitles* FindSubtitles(const std::string& path);

struct ISubtitleDisplay {
    virtual ~ISubtitleDisplay() = default;
    virtual const std::string& Text() const = 0;
    virtual void SetText(std::string text) = 0;
};

// Shows those of one film, in the player's language. It only goes forward.
class SubtitlePlayer {
public:
    SubtitlePlayer(const Subtitles& subtitles, ISubtitleDisplay* display)
        : subtitlesName_(subtitles.Name()), subtitles_(subtitles.subtitles), display_(display) {}

    // Passes one at most, so after a jump each of those between is shown for a frame.
    void Update(double currentTime);
    void Reset() { Show(""); }
    bool CompletedSubtitles() const { return completedSubtitles_; }

private:
    void Show(std::string text);

    const std::string subtitlesName_;
    const std::vector<Subtitle>& subtitles_;
    ISubtitleDisplay* const display_;
    int index_ = 0;  // the one that is waited for or shown
    int lastIndex_ = -1;
    bool completedSubtitles_ = false;
};
