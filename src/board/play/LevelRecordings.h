// The recordings of this program: the game that is being played, the last one that has ended, and
// the folder in which they are kept.
#pragma once
#include "foundation/events/event.h"
#include "foundation/files/file_directory.h"

class LevelRecorder;

class LevelRecordings {
public:
    // The version of the program goes into each recording.
    LevelRecordings(std::string savePath, std::string programVersion)
        : savePath_(std::move(savePath)), programVersion_(std::move(programVersion)) {}

    std::string GetCurrentLevel() const;      // its name, empty when nobody plays
    std::string GetCurrentRecording() const;  // so far; the last one when nobody plays
    const std::string& GetLastRecording(bool forceStopRecording);

    const std::string& SavePath() const { return savePath_; }
    const std::string& ProgramVersion() const { return programVersion_; }

    // A text file, in place of one with this name. What went wrong is logged too.
    static FileResult<> SaveFileAtDirectory(std::string_view data, const std::string& root,
                                            std::string_view fileName);

    Event<> RecordingStepAdded;

private:
    friend LevelRecorder;

    const std::string savePath_, programVersion_;
    LevelRecorder* current_ = nullptr;  // the one that was made last
    std::string lastRecording_;
};
