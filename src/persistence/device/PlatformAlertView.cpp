#include "PlatformAlertView.h"

#include "engine/host/alert.h"
#include "foundation/log/log.h"

static constexpr LogCategory alerts{"Alerts"};

Routine PlatformAlertView::Show(std::string title, std::string message, std::string button0Text) {
    return Show(std::move(title), std::move(message), std::move(button0Text), "", {});
}

Routine PlatformAlertView::Show(std::string title, std::string message, std::string button0Text,
                                std::string button1Text, std::function<void(int)> callback) {
    Alert alert(title, message, button0Text, button1Text);
    while (!alert.IsAnswered()) co_yield NextStep;
    if (alert.IsPressed())
        Log::Info(alerts, "[PlatformAlertView::AlertButtonClicked]: {0}",
                  alert.Answer() ? button1Text : button0Text);
    else
        Log::Info(alerts, "[PlatformAlertView::AlertButtonCancelled]");
    if (callback) callback(alert.Answer());
}
