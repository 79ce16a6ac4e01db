#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <functional>
#include <sstream>

#include "ZolError.h"
#include "ZolFiles.h"
#include "ZolGetEnv.h"
#include "ZolIUnknownList.h"
#include "ZolMsgCatalog.h"
#include "ZolOmx.h"
#include "ZolSettingRepository.h"
#include "ZolTest.h"
#include "ZolToken.h"
#include "ZolTraceChannel.h"

namespace {

class ServicesTest : public ZolTest {
protected:
  ServicesTest() : _directory(testing::TempDir() + "services" + std::to_string(getpid()))
  {
    std::filesystem::create_directory(_directory);
  }
  ~ServicesTest() override { std::filesystem::remove_all(_directory); }

  void Write(const char* fileName, const char* text) { std::ofstream(_directory + "/" + fileName) << text; }

  const std::string _directory;
};

TEST_F(ServicesTest, MessagesComeFromTheirCatalog)
{
  Write("Sorting.txt",
        "\xEF\xBB\xBF# Titles\n"
        "RowPrefix = Row %1 of %2 (%1%%, %3)\r\n"
        "\n"
        "this line says nothing\n"
        "Question =  Sort?\\nReally = yes \n"
        "RowPrefix = again\n"
        "Ω = Größe\n");
  ZolResources::AddDirectory(_directory);
  const ZolUnicodeString params[] = {"%2", "7"};
  EXPECT_EQ(ZolMsgCatalog::BuildMessage("Sorting", "RowPrefix", params, 2).ToUtf8(),
            "Row %2 of 7 (%2%%, %3)");
  EXPECT_EQ(ZolMsgCatalog::BuildMessage("Sorting", "Ω").ToUtf8(), "Größe");
  EXPECT_EQ(ZolMsgCatalog::BuildMessage("Sorting", "None", nullptr, 0, "default").ToUtf8(), "default");
  EXPECT_EQ(ZolMsgCatalog::BuildMessage("../Sorting", "Ω").ToUtf8(), "");
  const auto& log = ZolGetErrorLog();
  ASSERT_EQ(log.size(), 2u);
  EXPECT_NE(log[0].find("Sorting.txt:4: expected"), std::string::npos) << log[0];
  EXPECT_NE(log[1].find("Sorting.txt:6: this key"), std::string::npos) << log[1];

  ZolMsgCatalog catalog;
  EXPECT_EQ(catalog.LoadMsgCatalog("Missing"), 0);
  EXPECT_EQ(catalog.BuildMessage("Question", nullptr, 0, "?").ToUtf8(), "?");
  EXPECT_EQ(catalog.LoadMsgCatalog("Sorting"), 1);
  EXPECT_EQ(catalog.BuildMessage("Question").ToUtf8(), "Sort?\nReally = yes");
  ZolMsgCatalog::SetText("Sorting", "Question", "Now?");
  EXPECT_EQ(catalog.BuildMessage("Question").ToUtf8(), "Now?");

  const auto& asked = ZolMsgCatalog::GetAsked();
  EXPECT_TRUE(asked[asked.Size()].key == "Question" && asked[asked.Size()].found);
  EXPECT_TRUE(asked[4].key == "Ω" && asked[4].catalog == "../Sorting" && !asked[4].found);
}

TEST_F(ServicesTest, ResourcesStayInTheirDirectories)
{
  Write("icon.png", "picture");
  ZolResources::AddDirectory(_directory + "/none");
  ZolResources::AddDirectory(_directory);
  EXPECT_EQ(ZolGetImagePathName("icon.png").ToUtf8(), _directory + "/icon.png");
  for (const char* name : {"icon", "", "..", "/etc/passwd", "../icon.png"})
    EXPECT_TRUE(ZolGetImagePathName(name).IsEmpty()) << name;

  ZolFileInfo info;
  EXPECT_EQ(ZolGetFileInfo((_directory + "/icon.png").c_str(), info), S_OK);
  EXPECT_EQ(info.size, 7);
  EXPECT_TRUE(FAILED(ZolGetFileInfo(_directory.c_str(), info)));
  ZolStat64 status;
  EXPECT_EQ(ZolFileStat64((_directory + "/icon.png").c_str(), status), 0);
  EXPECT_EQ(status.mode, 0x8000u);
  EXPECT_EQ(ZolFileStat64(_directory.c_str(), status), 0);
  EXPECT_EQ(status.mode & 0x8000, 0u);
  EXPECT_NE(ZolFileStat64((_directory + "/none").c_str(), status), 0);
}

TEST_F(ServicesTest, RepositoriesAnswerOnlyWhatFits)
{
  ZolSettingRepository* settings = ZolSettingRepository::GetRepository("DraftingOptions");
  const int three[] = {1, 2, 3};
  const double angle = 2.5;
  EXPECT_EQ(settings->WriteAttr("Three", three, 3), 1);
  EXPECT_EQ(settings->WriteAttr("Angle", &angle), 1);

  // What is written through one class is read through the others.
  ZolSysSettingRepository* reader = ZolSysSettingRepository::GetRepository("DraftingOptions");
  ZolSysPreferenceRepository* preferences =
      ZolSysPreferenceRepository::GetPreferenceRepository("DraftingOptions");
  unsigned int read[3] = {9, 9, 9};
  EXPECT_EQ(preferences->ReadPreference("Three", read, 3), 1);
  EXPECT_EQ(read[2], 3u);
  int value = 77;
  EXPECT_EQ(reader->ReadAttr("Three", &value), -1);
  EXPECT_EQ(reader->ReadAttr("Angle", &value), -1);
  EXPECT_EQ(reader->ReadAttr("Nothing", &value), 0);
  EXPECT_EQ(value, 77);
  EXPECT_TRUE(reader->IsPresent("Angle", "double"));
  EXPECT_FALSE(reader->IsPresent("Angle", "int"));
  EXPECT_FALSE(reader->IsPresent("Nothing", "int"));

  const ZolUnicodeString text = "now a text";
  EXPECT_EQ(preferences->WritePreference("Angle", &text), 1);
  EXPECT_TRUE(reader->IsPresent("Angle", "ZolUnicodeString"));
}

TEST_F(ServicesTest, RepositoriesExistWhenShippedOrCreated)
{
  for (const char* name : {"DraftingOptions", "ZolWkvToolsOptions", "ZolTPSEditor"}) {
    double step = 0;
    int shown = 0;
    EXPECT_EQ(ZolSysSettingRepository::GetRepository(name)->ReadAttr("RotSnapAngle", &step), 1) << name;
    EXPECT_EQ(ZolSysSettingRepository::GetRepository(name)->ReadAttr("ManipRotateAnnotCre", &shown), 1)
        << name;
    EXPECT_TRUE(step == 15 && shown == 1) << name;
  }
  EXPECT_NE(ZolSysSettingRepository::GetRepository("Assembly"), nullptr);
  EXPECT_EQ(ZolSysSettingRepository::GetRepository("DiaSettings"), nullptr);
  EXPECT_NE(ZolSettingRepository::GetRepository("DiaSettings"), nullptr);
  EXPECT_NE(ZolSysSettingRepository::GetRepository("DiaSettings"), nullptr);
  EXPECT_EQ(ZolSysPreferenceRepository::GetPreferenceRepository(""), nullptr);

  ZolRepositories::SetAvailable("DraftingSession", false);
  EXPECT_EQ(ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession"), nullptr);
  ZolRepositories::SetAvailable("DraftingSession", true);
  ZolSysPreferenceRepository* session =
      ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession");
  const int one = 1;
  EXPECT_EQ(session->SaveRepository(), 0);
  ZolRepositories::SetWritable("DraftingSession", false);
  EXPECT_NE(session->WritePreference("Mode", &one), 1);
  EXPECT_LT(session->SaveRepository(), 0);
  EXPECT_EQ(ZolRepositories::CountSaves("DraftingSession"), 1);
}

TEST_F(ServicesTest, PreferencesLastFromOneSessionToTheNext)
{
  const auto session = [] { return ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession"); };
  const ZolUnicodeString texts[] = {"two \"words\"", "", "\\ line\nend ⌀", "a = b # c"};
  const double third = 1.0 / 3;
  const unsigned char flag = 200;
  const ZolString name = "Wkv 1";
  ZolRepositories::SetDirectory(_directory);
  session()->WritePreference("Texts", texts, 4);
  session()->WritePreference("Third", &third);
  session()->WritePreference("Flag", &flag);
  session()->WritePreference("Name", &name);
  EXPECT_EQ(session()->SaveRepository(), 0);
  EXPECT_LT(session()->SaveRepository("../elsewhere"), 0);

  std::ofstream(_directory + "/DraftingSession.txt", std::ios::app)
      << "Bad = int many\nWorse = colour 3\nGood = int 4\n";
  ZolRepositories::SetDirectory(_directory);
  ZolUnicodeString readTexts[4];
  double readThird = 0;
  unsigned char readFlag = 0;
  ZolString readName;
  int good = 0;
  EXPECT_EQ(session()->ReadPreference("Texts", readTexts, 4), 1);
  EXPECT_TRUE(std::equal(texts, texts + 4, readTexts));
  EXPECT_EQ(session()->ReadPreference("Third", &readThird) + session()->ReadPreference("Flag", &readFlag), 2);
  EXPECT_TRUE(readThird == third && readFlag == flag);
  EXPECT_EQ(session()->ReadPreference("Name", &readName), 1);
  EXPECT_TRUE(readName == name);
  EXPECT_EQ(session()->ReadPreference("Good", &good), 1);
  EXPECT_FALSE(session()->IsPresent("Bad", "int"));
  ASSERT_EQ(ZolGetErrorLog().size(), 2u);
  EXPECT_NE(ZolGetErrorLog()[1].find("DraftingSession.txt:6: expected a type"), std::string::npos);
}

TEST_F(ServicesTest, WhatASettingsFileSaysWronglyDoesNotHideWhatIsShipped)
{
  Write("DraftingOptions.txt",
        "RotSnapAngle = int 5\nManipRotateAnnotCre = unsigned int 0\nRotSnapAuto = int 1 1\nOwn = int 7\n");
  ZolRepositories::SetDirectory(_directory);
  EXPECT_EQ(ZolReadSetting("DraftingOptions", "RotSnapAngle", 0.0), 15);
  EXPECT_EQ(ZolReadSetting("DraftingOptions", "ManipRotateAnnotCre", 1), 0);
  EXPECT_EQ(ZolReadSetting("DraftingOptions", "RotSnapAuto", 9), 0);
  EXPECT_EQ(ZolReadSetting("DraftingOptions", "Own", 0), 7);
  ASSERT_EQ(ZolGetErrorLog().size(), 2u);
  EXPECT_NE(ZolGetErrorLog()[0].find("DraftingOptions.txt:1: expected a value of another type"),
            std::string::npos);
}

TEST_F(ServicesTest, ASettingsFileThatCannotBeReadIsNotOverwritten)
{
  const std::string path = _directory + "/DraftingOptions.txt";
  const std::function<void()> cases[] = {
      [&] { std::filesystem::create_symlink(path, path); },  // leads nowhere
      [&] { std::filesystem::create_directory(path); },
      [&] { Write("DraftingOptions.txt", "\xFF\xFEwide"); }};
  const auto look = [&] {
    std::ostringstream found;
    found << static_cast<int>(std::filesystem::symlink_status(path).type()) << std::ifstream(path).rdbuf();
    return found.str();
  };
  for (const auto& make : cases) {
    make();
    const std::string before = look();
    ZolRepositories::SetDirectory(_directory);
    ZolSettingRepository* const settings = ZolSettingRepository::GetRepository("DraftingOptions");
    EXPECT_EQ(ZolReadSetting("DraftingOptions", "RotSnapAngle", 0.0), 15);
    EXPECT_LT(settings->SaveRepository(), 0);
    EXPECT_EQ(before, look());
    EXPECT_NE(ZolGetErrorLog().back().find("cannot be read"), std::string::npos);
    std::filesystem::remove(path);
  }
  EXPECT_EQ(ZolGetErrorLog().size(), std::size(cases));

  ZolRepositories::SetDirectory(_directory + "/none");
  EXPECT_LT(ZolSettingRepository::GetRepository("DraftingOptions")->SaveRepository(), 0);
  EXPECT_NE(ZolGetErrorLog().back().find("cannot be written"), std::string::npos);
}

TEST_F(ServicesTest, FailedChecksAreCountedBeyondWhatTheLogKeeps)
{
  // Who starts a command compares the counts before and after.
  for (int i = 1; i <= 1500; ++i) {
    ZolCheckFailed("", "Again");
    ASSERT_EQ(i, ZolCheckLog::Count());
  }
  EXPECT_GE(1000u, ZolCheckLog::All().size());
  ZolCheckLog::Clear();
}

TEST_F(ServicesTest, DraftingErrorsAreShownOrCaughtInAGuardedCall)
{
  ZolMsgCatalog::SetText("Errors", "NullValue", "The value is null");
  ZolDrwError::Raise("NullValue", "Errors", 1);
  ASSERT_EQ(ZolRaisedErrors::Count(), 1);
  const ZolRaisedError shown = ZolRaisedErrors::All()[0];
  EXPECT_TRUE(shown.key == "NullValue" && shown.behaviour == 1);
  EXPECT_EQ(shown.message.ToUtf8(), "The value is null");

  bool caught = false;
  try {
    ZolXHContext frame;
    ZolDrwError::Raise("Other", "Errors", 0);
  } catch (ZolError* error) {
    caught = ZolSysDynamicCast<ZolDrwError>(error) && error->GetKey() == "Other";
    ZolDrwError::Raise("FromTheHandler", "Errors", 0);  // outside of the frame again
    error->Release();
  }
  EXPECT_TRUE(caught);
  EXPECT_EQ(ZolRaisedErrors::Count(), 2);

  ZolError* const last = ZolError::ZolGetLastError(E_FAIL);
  ASSERT_TRUE(last && last->GetKey() == "FromTheHandler");
  last->Release();
  EXPECT_EQ(ZolError::ZolGetLastError(E_FAIL), nullptr);
  EXPECT_THROW(ZolRaiseFatal("AssertionFailed:_viewer != NULL"), ZolFatalError);
}

TEST_F(ServicesTest, SwitchesCanBeOverridden)
{
  EXPECT_EQ(ZolGetEnv("ZOL_TEST_SWITCH"), nullptr);
  ZolOverrideEnv("ZOL_TEST_SWITCH", "");
  EXPECT_STREQ(ZolGetEnv("ZOL_TEST_SWITCH"), "");
  EXPECT_NE(ZolGetEnv("PATH"), nullptr);
  ZolOverrideEnv("PATH", nullptr);
  EXPECT_EQ(ZolGetEnv("PATH"), nullptr);
}

TEST_F(ServicesTest, TokensAreSeparatedByWhiteSpace)
{
  ZolToken tokens("  one\ttwo \r\n three");
  for (const char* expected : {"one", "two", "three", "", ""})
    EXPECT_EQ(tokens.GetNextToken().ToUtf8(), expected);
  EXPECT_TRUE(ZolToken(" \t\n").GetNextToken().IsEmpty());
}

TEST_F(ServicesTest, TracesAreIndentedInsideOfMethods)
{
  ZolTraceChannel channel("TEST", "Traces of a test", 0, "STDERR");
  EXPECT_EQ(ZolTraceChannel::Find("TEST"), &channel);
  const auto work = [&channel] {
    ZolTraceInOut outer(channel, "Work\n");
    ZolTraceInOut inner(channel, "Part");
    channel.Print("%schecking %d\n", channel.GetIndentation(), 4);
  };
  testing::internal::CaptureStderr();
  work();
  channel.Switch(1);
  work();
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "> Work\n  > Part\n    checking 4\n  < Part\n< Work\n");
}

TEST_F(ServicesTest, ContainersKeepTheirObjects)
{
  struct Thing : ZolBaseUnknown {};
  const auto thing = [] {
    Thing* made = new Thing;
    ZolBaseUnknown_var handle(made);
    made->Release();
    return handle;
  };
  ZolIUnknownList list;
  list.Add(thing());
  list.Add(thing());
  ZolBaseUnknown* second = nullptr;
  EXPECT_EQ(list.Item(1, &second), S_OK);
  EXPECT_EQ(list.Item(2, &second), E_INVALIDARG);
  EXPECT_EQ(list.Remove(second), S_OK);
  EXPECT_EQ(list.Remove(second), S_FALSE);
  EXPECT_EQ(list.GetCount(), 1);

  ZolOmxVector<ZolBaseUnknown> vector;
  vector.Append(second);
  second->Release();
  EXPECT_TRUE(vector[0]->IsEqual(second));
  EXPECT_THROW(vector[1], std::out_of_range);
  EXPECT_TRUE(ZolCheckLog::Expect("", "Invalid index"));

  ZolOmxBaseIterVar items(ZolListValZolBaseUnknown_var{thing(), thing()});
  int count = 0;
  while (items.Next()) ++count;
  EXPECT_EQ(count, items.Size());

  EXPECT_TRUE(ZolOmxKeyString().IsNull());
  EXPECT_TRUE(ZolOmxKeyString("a") == ZolOmxKeyString("a") &&
              !(ZolOmxKeyString("a") == ZolOmxKeyString("b")));
}

}  // namespace
