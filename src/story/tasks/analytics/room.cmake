game_module(LINKS analytics/events boot/di foundation/records foundation/time story/customization/choosing
                  story/customization/core story/customization/scenes story/cutscenes story/dialog story/tasks/model)
