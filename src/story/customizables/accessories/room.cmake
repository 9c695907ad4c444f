game_module(LINKS engine/node foundation/records story/characters/model story/customization/core story/customization/items)
