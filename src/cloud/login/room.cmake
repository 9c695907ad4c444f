game_module(LINKS boot/di boot/lifecycle cloud/accounts cloud/signin cloud/usersettings/view engine/canvas engine/motion engine/web
                  foundation/console foundation/flows mainflow/settings persistence/store ui/languages
                  ui/views/elements ui/views/stack
            TESTS cloud/accounts ui/views/animations ui/views/canvas)
