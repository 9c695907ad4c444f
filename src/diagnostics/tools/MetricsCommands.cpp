/*
 * Starts and stops a recording by command. Starting checks the file's name, then that nothing is
 * running, and only then makes the two recorders. Stopping ends the recording and reports any
 * problem it returns.
 */
#include "MetricsCommands.h"

#include "engine/files/roots.h"
#include "foundation/console/commands.h"
#include "foundation/files/file_directory.h"
#include "foundation/files/file_system.h"
#include "foundation/log/metrics_recorders.h"
#include "foundation/text/format.h"

// Reports are in the same folder as the player's saves, so they may only overwrite other reports.
static FileResult<std::string> PathOfReport(const std::string& name) {
    auto path = FileDirectory(fileRoots.data).GetPath(name);
    // A name that was refused is returned with its error, and a new file needs no further check.
    if (!path || !FileSystem::FileExists(*path)) return path;
    // An existing file must begin with the first line of a report. One that can't be read is
    // refused as well, since nothing shows that it may be overwritten.
    const auto there = FileSystem::ReadAllBytes(*path);
    if (there && there->starts_with(MetricsRecorder::firstLine)) return path;
    return std::unexpected(Format("{0} already exists and isn't a report", *path));
}

MetricsCommands::MetricsCommands(Commands& commands) {
    commands.Add("Metrics.Record",
                 "Records the marks in the code to a file in the data folder, and the stages of "
                 "each frame to profile.raw",
                 {{"file"}}, [&commands](std::string file) {
                     const auto path = PathOfReport(file);
                     if (!path) return commands.Fail(path.error());
                     if (Metrics::Enabled()) return commands.Fail("A recording is already running");
                     Metrics::StartRecording(
                         {std::make_shared<MetricsRecorder>(*path),
                          std::make_shared<ProfilerRecorder>(fileRoots.data + "/profile.raw")});
                 });
    commands.Add("Metrics.Stop", "Stops the recording and writes its files", [&commands] {
        if (!Metrics::Enabled()) return commands.Fail("No recording is running");
        // Empty text means that the recording ended without a problem.
        const std::string problem = Metrics::StopRecording();
        if (!problem.empty()) commands.Fail(problem);
    });
}
