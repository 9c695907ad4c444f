game_module(LINKS analytics/events boot/configuration boot/lifecycle cloud/accounts cloud/profiles cloud/requests
                  economy/items foundation/fibers persistence/store ui/languages)
