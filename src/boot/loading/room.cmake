game_module(LINKS analytics/events boot/constants boot/di cloud/content engine/canvas foundation/flows
                  foundation/random persistence/settings story/actions story/transitions story/widgets ui/languages
                  ui/views/stack ui/views/widgets)
