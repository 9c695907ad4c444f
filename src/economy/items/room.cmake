game_module(LINKS analytics/pipeline boot/di economy/grants engine/node foundation/console foundation/flows
                  foundation/random foundation/types persistence/settings story/actions ui/languages
            TESTS story/cutscenes)
