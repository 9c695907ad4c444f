// "Metrics.Record" and "Metrics.Stop". They write the measurements of marks in the code to files in
// the player's folder.
#pragma once

class Commands;

struct MetricsCommands {
    explicit MetricsCommands(Commands& commands);
};
