#include "PlatformAlertViewText.h"

DisplayText PlatformAlertViewText::GetDisplayTexts(const std::string& failure) const {
    try {
        return {title(), description(failure), confirm()};
    } catch (...) {
        return {"Unexpected Error",
                "Unfortunately an unexpected error occurred. The developers have been notified of "
                "the error. The game will now quit.",
                "OK"};
    }
}
