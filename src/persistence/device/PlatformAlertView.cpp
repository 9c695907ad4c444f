#include "PlatformAlertView.h"

#include "engine/host/alert.h"

Routine PlatformAlertView::Show(std::string title, std::string message, std::string button0Text) {
    return Show(std::move(title), std::move(message), std::move(button0Text), "", {});
}

Routine PlatformAlertView::Show(std::string title, std::string message, std::string button0Text,
                                std::string button1Text, std::function<void(int)> callback) {
    Alert alert(title, message, button0Text, button1Text);
    while (!alert.Answered()) co_yield NextStep;
    if (callback) callback(alert.Answer());
}
