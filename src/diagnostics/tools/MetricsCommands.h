// "Metrics.Record" and "Metrics.Stop": what the marks in the code measured, as files in the
// player's folder.
#pragma once

class Commands;

struct MetricsCommands {
    explicit MetricsCommands(Commands& commands);
};
