/*
 * Lets the user pick a target in the specification tree and decide with the Ctrl key on which side
 * of it something goes. DecodeNotification reads the key for each notification, keeps the answer
 * in _isAfter and shows the matching arrow before the base class decodes the pick. The two cursors
 * are built once from character pictures and live as long as the agent.
 */
#include "ZolQelReorderTargetAgent.h"

#include "ZolDialog.h"
#include "ZolQelModifierToolbox.h"

ZOL_REGISTER(ZolQelReorderTargetAgent, Implementation, ZolQelSpecificationTreeSelectionAgent, "ZolNull");

// An arrow to a line of the tree: "*" is its outline, "." its fill.
// clang-format off
static constexpr char BeforePicture[] =
    "                                "
    "            *                   "
    "           *.*                  "
    "          *...*                 "
    "         *.....*                "
    "        *.......*               "
    "       *.........*              "
    "      *...........*             "
    "     *.............*            "
    "    *...............*           "
    "   *.................*          "
    "  ********.....********         "
    "         *.....*                "
    "         *.....*                "
    "         *.....*                "
    "         *.....*                "
    "         *.....* * * * * * * * *"
    "         *.....*                "
    "         *.....*               *"
    "         *.....*                "
    "         *.....*               *"
    "         *******                "
    "             *                 *"
    "                                "
    "             *                 *"
    "                                "
    "             *                 *"
    "                                "
    "             * * * * * * * * * *"
    "                                "
    "                                "
    "                                ";

static constexpr char AfterPicture[] =
    "        *******                 "
    "        *.....*                 "
    "        *.....*                 "
    "        *.....*                 "
    "        *.....*                 "
    "        *.....*                 "
    "        *.....*                 "
    "        *.....*                 "
    "        *.....*                 "
    "        *.....*                 "
    " ********.....********          "
    "  *.................*           "
    "   *...............*            "
    "    *.............*             "
    "     *...........*              "
    "      *.........*               "
    "       *.......* * * * * * * * *"
    "        *.....*                 "
    "         *...*                 *"
    "          *.*                   "
    "           * *                 *"
    "                                "
    "             *                 *"
    "                                "
    "             *                 *"
    "                                "
    "             *                 *"
    "                                "
    "             * * * * * * * * * *"
    "                                "
    "                                "
    "                                ";
// clang-format on

static unsigned DefineCursor(int hotX, int hotY, const char* picture)
{
  // Has to match the pictures, which are 32 rows of 32 characters. Adjacent literals join without
  // a separator, so a character missing from one row would shift the rest of the picture.
  constexpr int size = 32;
  return ZolDialog::DefineCursor(size, size, hotX, hotY, reinterpret_cast<const unsigned char*>(picture));
}

// The hot spots lie one row beyond the tips of the arrows. The upward arrow has its tip at column
// 12, row 1, which gives (12, 0); the downward one has it at column 11, row 20, which gives (11,
// 21). Redrawing a picture means moving its hot spot too.
ZolQelReorderTargetAgent::ZolQelReorderTargetAgent(const ZolString& name, const char* elementType,
                                                   std::uint64_t behavior)
    : ZolQelSpecificationTreeSelectionAgent(name, elementType, behavior),
      _beforeCursor(DefineCursor(12, 0, BeforePicture)),
      _afterCursor(DefineCursor(11, 21, AfterPicture))
{}

// Gives back the two cursors that this agent's constructor defined.
ZolQelReorderTargetAgent::~ZolQelReorderTargetAgent()
{
  ZolDialog::FreeCursor(_beforeCursor);
  ZolDialog::FreeCursor(_afterCursor);
}

ZolBaseUnknown* ZolQelReorderTargetAgent::DecodeNotification(ZolCommand* from, ZolNotification* notification)
{
  // With a null argument the side and the cursor stay as the last notification left them.
  ZOL_CHECK_PTR(from && notification, return nullptr);
  // S_OK means that Ctrl is down and selects the upward arrow and "before". Any other result, a
  // failure included, counts as not pressed, so "after" is the default.
  _isAfter = ZolQelModifierToolbox::ControlPressed(from, notification) != S_OK;
  // Set ahead of the base class call, so that decoding already runs with the cursor of the current
  // side.
  SetPreselectionCursor(_isAfter ? _afterCursor : _beforeCursor);
  return ZolQelSpecificationTreeSelectionAgent::DecodeNotification(from, notification);
}
