// This program's recordings: the current game, the last one that has ended, and the folder for
// saved ones.
#pragma once
#include "foundation/events/event.h"
#include "foundation/files/file_directory.h"

class LevelRecorder;

class LevelRecordings {
public:
    // programVersion is written into each recording.
    LevelRecordings(std::string savePath, std::string programVersion)
        : savePath_(std::move(savePath)), programVersion_(std::move(programVersion)) {}

    std::string GetCurrentLevel() const;      // its name; empty if no game is running
    std::string GetCurrentRecording() const;  // the last one if no game is running
    const std::string& GetLastRecording(bool forceStopRecording);

    const std::string& SavePath() const { return savePath_; }
    const std::string& ProgramVersion() const { return programVersion_; }

    // Writes the text file fileName.txt and replaces an existing one. Errors are logged too.
    static FileResult<> SaveFileAtDirectory(std::string_view data, const std::string& root,
                                            std::string_view fileName);

    Event<> RecordingStepAdded;

private:
    friend LevelRecorder;

    const std::string savePath_, programVersion_;
    LevelRecorder* current_ = nullptr;  // the newest recorder
    std::string lastRecording_;
};
