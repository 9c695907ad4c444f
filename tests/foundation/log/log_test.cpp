/*
 * Checks how messages pass from the Log functions through the shared Logger to its transports, and
 * how metrics marks reach recorders and become tables. The logger is one object for the whole
 * program, so levels, disabled categories and transports outlast a test unless it resets them.
 * Recorders are handed over when recording starts and hear marks until it stops.
 */
#include "foundation/log/log.h"

#include "engine/files/temporary_folder.h"
#include "foundation/captured_output.h"
#include "foundation/log/metrics_recorders.h"
#include "foundation/log/recorded_log.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <fstream>
#include <gtest/gtest.h>
#include <thread>

namespace {
constexpr LogCategory ads{"Ads"}, shop{"Shop"};
}

TEST(Log, ReachesAllTransports) {
    // Logged before the recorder is attached, so it must not turn up in the text taken below.
    Log::Error(ads, "nobody hears {0}", 1);
    RecordedLog log;
    Log::Warning(ads, "No offer {0}", 3);
    Logger::Shared().Write(LogLevel::Fatal, "Boot", "The end");
    EXPECT_EQ(log.Take(), "warning Ads: No offer 3\nfatal Boot: The end\n");
}

TEST(Log, DropsLowLevelsAndDisabledCategories) {
    RecordedLog log;
    Logger& logger = Logger::Shared();
    const auto heard = [&] {
        Log::Info(ads, "1");
        Log::Error(ads, "2");
        Log::Error(shop, "3");
        return log.Take();
    };
    logger.SetLogLevel(LogLevel::Warning);
    EXPECT_EQ(heard(), "error Ads: 2\nerror Shop: 3\n");
    logger.DisableCategory("Ads");
    // Names are compared with their case: "shop" leaves the category "Shop" audible.
    logger.DisableCategory("shop");
    EXPECT_EQ(heard(), "error Shop: 3\n");
    logger.EnableCategory("Ads");
    logger.SetLogLevel(LogLevel::Off);
    EXPECT_EQ(heard(), "");
    // Clears the leftover "shop" entry too. Together with the Trace level this opens the shared
    // logger again for the tests that follow.
    logger.SetDisabledCategories({});
    logger.SetLogLevel(LogLevel::Trace);
    EXPECT_EQ(heard(), "info Ads: 1\nerror Ads: 2\nerror Shop: 3\n");
}

TEST(Log, KeepsEachTransportOnce) {
    Logger& logger = Logger::Shared();
    const auto console = std::make_shared<ConsoleTransport>(LogLevel::Info);
    EXPECT_FALSE(logger.TransportOfTypeExists<ConsoleTransport>());
    logger.AddTransport(console);
    // Added twice, yet each message is printed once below and a single removal is enough.
    logger.AddTransport(console);
    EXPECT_TRUE(logger.TransportOfTypeExists<ConsoleTransport>());
    CapturedOutput output(stderr);
    // Debug lies below the transport's own Info level and is dropped. The printed line names the
    // level for the error but not for the info message.
    Log::Debug(ads, "too much");
    Log::Info(ads, "plain");
    Log::Error(ads, "broken");
    EXPECT_EQ(output.Take(), "Ads: plain\nerror: Ads: broken\n");
    logger.RemoveTransport(*console);
    EXPECT_FALSE(logger.TransportOfTypeExists<ConsoleTransport>());
}

TEST(Log, GivesTransportsOneMessageAtATime) {
    RecordedLog log;
    const auto talk = [] {
        for (int i = 0; i < 500; ++i) Log::Info(ads, "{0}", i);
    };
    {
        // Both threads are joined at the end of this block, so they have finished before the text
        // is taken.
        const std::jthread one(talk), other(talk);
    }
    const std::string text = log.Take();
    // Two threads write 500 lines each. The recording transport appends to a plain string without
    // a lock, so overlapping calls could damage the text.
    EXPECT_EQ(std::ranges::count(text, '\n'), 1000);
}

TEST(Metrics, TellTheRecordersOfTheirThread) {
    struct Recorder : IMetricsRecorder {
        void Begin(std::string_view name) override { (marks += '(') += name; }
        void End() override { marks += ')'; }
        std::string RecordingStopped() override {
            marks += '.';
            return {};
        }
        std::string marks;
    };
    const auto recorder = std::make_shared<Recorder>();
    {
        // Already open when recording starts, so neither its beginning nor its end is marked.
        const Metrics::Scope before("before");
        Metrics::StartRecording({recorder});
    }
    {
        const Metrics::Scope outer("a");
        const Metrics::Scope inner("b");
        // Joined while "a" and "b" are open, yet "c" leaves no mark because it belongs to another
        // thread.
        std::jthread([] { const Metrics::Scope elsewhere("c"); }).join();
    }
    {
        const Metrics::Scope last("d");
        // Stops while "d" is open: its end goes unheard, and the marks finish with the dot.
        Metrics::StopRecording();
    }
    EXPECT_EQ(recorder->marks, "(a(b))(d.");
}

TEST(Metrics, BecomeATable) {
    const TemporaryFolder folder;
    const std::string marks = folder / "marks.tsv", frames = folder / "frames.tsv";
    const auto read = [](const std::string& file) {  // with "#" in place of measured times
        std::string text;
        std::ifstream in(file);
        // A word with a dot counts as a measured time. A space follows each word, hence the spaces
        // before the line ends in the expected tables.
        for (std::string line; std::getline(in, line); text += '\n')
            for (const std::string_view word : Split(line, '\t'))
                text += word.find('.') == word.npos ? std::string(word) + ' ' : "# ";
        return text;
    };
    Metrics::StartRecording(
        {std::make_shared<MetricsRecorder>(marks), std::make_shared<ProfilerRecorder>(frames)});
    // Isn't ended before the stop, so its row has the duration 0, while "b" has a measured one.
    Metrics::Begin("a");
    {
        const Metrics::Scope inner("b");
    }
    // Three "Wait" give three rows; the "Drawing" ahead of the first adds none. A row has all
    // columns, even the third, in which nothing follows "Wait".
    for (const char* stage : {"Drawing", "Wait", "Layout", "Drawing", "Wait", "Layout", "Wait"})
        IFrameStages::NotifyBegan(stage);
    EXPECT_EQ(Metrics::StopRecording(), "");
    // Comes after the stop and must not add a fourth row.
    IFrameStages::NotifyBegan("Wait");
    EXPECT_EQ(read(marks), "Name Started Duration \na # 0 \nb # # \n");
    EXPECT_EQ(read(frames), "Frame Wait Layout Drawing \n1 # # # \n2 # # # \n3 # # # \n");

    // A file that can't be written shows up in the result of StopRecording, which is empty on
    // success.
    Metrics::StartRecording({std::make_shared<MetricsRecorder>("/nowhere/marks.tsv")});
    EXPECT_EQ(Metrics::StopRecording(),
              "The report can't be written to /nowhere/marks.tsv: No such file or directory");
}
