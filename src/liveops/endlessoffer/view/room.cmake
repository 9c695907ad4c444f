game_module(LINKS boot/di cloud/themes economy/store engine/canvas engine/motion engine/node foundation/console
                  foundation/flows liveops/endlessoffer liveops/themes rewards/core ui/languages
                  ui/views/elements ui/views/stack ui/views/widgets)
