// The commands "Metrics.Record" and "Metrics.Stop". They measure the time between marks in the
// code, and write it to files in the data folder.
#pragma once

class Commands;

struct MetricsCommands {
    explicit MetricsCommands(Commands& commands);
};
