// Checks the calendar of live features:
//
//   calendar content/Service/Calendar
#include "service/CalendarFile.h"

#include <cstdio>
#include <exception>

int main(int count, char** words) {
    if (count != 2) return std::fputs("Usage: calendar FOLDER\n", stderr), 1;
    try {
        ReadCalendar(words[1]);
    } catch (const std::exception& fault) {
        return std::fprintf(stderr, "%s\n", fault.what()), 1;
    }
    return 0;
}
